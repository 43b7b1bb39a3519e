/** A record as the server sends it: any member may be missing or null. */
export type Received<Members> = { [Name in keyof Members]?: Members[Name] | null }

/** The texts that the client knows; the server may send others. */
export type OrOther<Known extends string> = Known | (string & {})
