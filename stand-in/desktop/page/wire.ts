/** A message from a page to the main process. */
export interface PageMessage {
    kind: "send" | "invoke" | "context-menu" | "attach-webview"
    /** Repeated in the response. 0 if no response is expected. */
    id: number
    channel: string
    args: unknown[]
}

/** A message from the main process to a page: an event on a channel, or the response to the request with this ID. */
export type MainMessage =
    { channel: string; args: unknown[] } | { id: number; value: unknown } | { id: number; error: string }

/** Keep the original functions, because the page may replace them. */
const { stringify, parse } = JSON

const ABSENT = "$undefined"

/** Serializes a message to JSON. Unlike `JSON.stringify`, this preserves `undefined`. */
export const pack = (message: PageMessage | MainMessage): string =>
    stringify(message, (_key, value) => (value === undefined ? { [ABSENT]: true } : value))

export const unpack = <Message>(text: string): Message =>
    parse(text, (_key, value) => (value?.[ABSENT] === true ? undefined : value))
