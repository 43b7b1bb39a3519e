import { randomBytes, randomUUID } from "node:crypto"
import { isSameSecret, sign } from "./signatures"

const secret = randomBytes(32)

/**
 * Returns the given ID if its signature (the proof) is valid, and otherwise a new ID. A new page has no proof yet, so
 * requests that it sends at the same time get different IDs.
 */
export function confirmIdentity(id: string | null, proof: string | null) {
    if (id && proof && isSameSecret(proof, sign(id, secret))) return { clientId: id, proof }
    const clientId = randomUUID()
    return { clientId, proof: sign(clientId, secret) }
}
