import { storedAtom } from "./stored-atom"

export const SERVER_AUTH_TOKEN_KEY = "tov-server-auth-token"

/** The server password's SHA-256 digest in lower-case hexadecimal digits. The password itself is never kept. */
export const serverAuthTokenAtom = storedAtom<string | undefined>(SERVER_AUTH_TOKEN_KEY, undefined)
