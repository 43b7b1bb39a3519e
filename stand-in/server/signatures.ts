import { createHash, createHmac, timingSafeEqual } from "node:crypto"

export const sha256 = (text: string) => createHash("sha256").update(text).digest()

export const sign = (text: string, key: string | Buffer) => createHmac("sha256", key).update(text).digest("base64url")

/** Takes as long for a nearly right text as for a wrong one. */
export const isSameSecret = (one: string, other: string) => timingSafeEqual(sha256(one), sha256(other))
