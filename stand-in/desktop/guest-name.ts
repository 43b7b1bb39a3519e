import { createHash } from "node:crypto"
import { getUserFolder } from "./user-folders"

/**
 * Set if this application uses the server of another one (`-no-binary`). The URLs of its pages then contain this name,
 * by which the stand-in server recognizes it as a friend's application.
 */
export const guestName = process.argv.includes("-no-binary")
    ? `guest-${createHash("sha256").update(getUserFolder("userData", "guest")).digest("hex").slice(0, 8)}`
    : undefined

export const pageDomain = guestName ? `${guestName}.localhost` : "localhost"
