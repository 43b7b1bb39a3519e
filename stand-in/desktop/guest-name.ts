import { createHash } from "node:crypto"
import { getUserFolder } from "./user-folders"

/**
 * Subdomain of a second application that uses the first one's server. By this name, the stand-in server recognizes the
 * same friend's client in the application's window and in a browser.
 */
export const guestName = process.argv.includes("-no-binary")
    ? `guest-${createHash("sha256").update(getUserFolder("userData", "guest")).digest("hex").slice(0, 8)}`
    : undefined

/** Domain of the application's pages. */
export const pageDomain = guestName ? `${guestName}.localhost` : "localhost"
