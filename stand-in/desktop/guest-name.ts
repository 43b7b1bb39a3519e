import { createHash } from "node:crypto"
import { getUserFolder } from "./user-folders"

/**
 * Subdomain for the pages of an additional application that uses the first one's server. By this name, the stand-in
 * server recognizes the application in its window and in browsers, and treats it as a friend's.
 */
export const guestName = process.argv.includes("-no-binary")
    ? `guest-${createHash("sha256").update(getUserFolder("userData", "guest")).digest("hex").slice(0, 8)}`
    : undefined

export const pageDomain = guestName ? `${guestName}.localhost` : "localhost"
