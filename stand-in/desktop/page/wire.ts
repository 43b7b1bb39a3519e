/** What a page's bridge tells the main process. */
export interface PageMessage {
    kind: "send" | "invoke" | "context-menu" | "attach-webview"
    /** Comes back with the answer; 0 where none is wanted. */
    id: number
    channel: string
    args: unknown[]
}

/** What the main process tells a page's bridge: an event on a channel, or the answer to the call with this id. */
export type MainMessage =
    { channel: string; args: unknown[] } | { id: number; value: unknown } | { id: number; error: string }

/** Kept from a page that replaces them. */
const { stringify, parse } = JSON

const ABSENT = "$undefined"

/** JSON that also carries `undefined` as an argument or an answer. */
export const pack = (message: PageMessage | MainMessage): string =>
    stringify(message, (_key, value) => (value === undefined ? { [ABSENT]: true } : value))

export const unpack = <Message>(text: string): Message =>
    parse(text, (_key, value) => (value?.[ABSENT] === true ? undefined : value))
