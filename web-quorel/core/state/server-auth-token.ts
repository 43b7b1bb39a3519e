import { checkedStoredAtom } from "./stored-atom"
import { readText } from "./stored-values"

export const SERVER_AUTH_TOKEN_KEY = "tov-server-auth-token"

/** SHA-256 digest of the server password in lowercase hexadecimal. The password itself is never stored. */
export const serverAuthTokenAtom = checkedStoredAtom(SERVER_AUTH_TOKEN_KEY, undefined, readText)
