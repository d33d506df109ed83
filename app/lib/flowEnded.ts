/** What the server answers to every operation. Only the text "1" is success. */
export interface Envelope<T = unknown> {
  messageCode?: string
  messageDescription?: string
  responseObject?: T
}

/**
 * Ends the flow that threw it. The user already knows why, so nobody has to catch it: the application ignores it when
 * it reaches the top. Code that has something of its own to do on a failed call catches it and reads `envelope`, which
 * is empty when a question or a check ended the flow.
 */
export class FlowEnded extends Error {
  override name = 'FlowEnded'

  constructor(
    message = '',
    readonly envelope: Envelope = {},
  ) {
    super(message)
  }
}
