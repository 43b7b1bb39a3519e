import { createHash, createHmac, timingSafeEqual } from "node:crypto"

export const sha256 = (text: string) => createHash("sha256").update(text).digest()

export const sign = (text: string, key: string | Buffer) => createHmac("sha256", key).update(text).digest("base64url")

/** Compares in constant time, so that response times don't reveal a partly correct secret. */
export const isSameSecret = (one: string, other: string) => timingSafeEqual(sha256(one), sha256(other))
