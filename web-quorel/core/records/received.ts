/** A record from the server, which may omit any member or set it to null. */
export type Received<Members> = { [Name in keyof Members]?: Members[Name] | null }

/** A string type that lists the known values. The server may send others. */
export type OpenUnion<Known extends string> = Known | (string & {})
