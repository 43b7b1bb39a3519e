import { checkedStoredAtom } from "./stored-atom"
import { readText } from "./stored-values"

export const SERVER_AUTH_TOKEN_KEY = "tov-server-auth-token"

/** The server password's SHA-256 digest in lower-case hexadecimal digits. The password itself is never kept. */
export const serverAuthTokenAtom = checkedStoredAtom(SERVER_AUTH_TOKEN_KEY, undefined, readText)
