/** The home page after a WeChat sign-in, by the target type of its entry. */
export const homeRouteByLoginType = (targetType?: string) => (targetType === '4' ? 'Home' : 'WXHome')
