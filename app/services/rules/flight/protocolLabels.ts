/** The labels of fare agreements, by the style of their tag. */
const labels = {
  fliggy: '官网',
  currency: '通用',
  government: '政采',
  protocol: '二协',
  fare: '三协',
}

type ProtocolClass = keyof typeof labels

/** The label of the first agreement that applies. */
export function protocolLabel(agreements: [kind: ProtocolClass, applies: unknown][]) {
  const kind = agreements.find(([, applies]) => applies)?.[0]
  return kind ? { name: labels[kind], class: kind } : null
}
