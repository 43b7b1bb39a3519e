import { createHash } from "node:crypto"
import { getUserFolder } from "./user-folders"

/**
 * Subdomain for the pages of an additional application that uses the first one's server. The stand-in server treats the
 * application as a friend's, and identifies it by this name both in its window and in a browser.
 */
export const guestName = process.argv.includes("-no-binary")
    ? `guest-${createHash("sha256").update(getUserFolder("userData", "guest")).digest("hex").slice(0, 8)}`
    : undefined

export const pageDomain = guestName ? `${guestName}.localhost` : "localhost"
