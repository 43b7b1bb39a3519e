import { createHash } from "node:crypto"
import { getUserFolder } from "./user-folders"

/**
 * A second application that uses the first one's server has a name in the addresses of its pages. The stand-in server
 * takes it for a friend's, and the name for the same one in the application's window and in a browser.
 */
export const guestName = process.argv.includes("-no-binary")
    ? `guest-${createHash("sha256").update(getUserFolder("userData", "guest")).digest("hex").slice(0, 8)}`
    : undefined

/** Where pages lie that have a host name of their own. */
export const pageDomain = guestName ? `${guestName}.localhost` : "localhost"
