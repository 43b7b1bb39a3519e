import { randomBytes, randomUUID } from "node:crypto"
import { isSameSecret, sign } from "./signatures"

const secret = randomBytes(32)

/**
 * Lets a client keep its ID if the proof matches, and otherwise creates a new ID. If a new page sends several requests
 * at once, each therefore gets a different ID.
 */
export function confirmIdentity(id: string | null, proof: string | null) {
    if (id && proof && isSameSecret(proof, sign(id, secret))) return { clientId: id, proof }
    const clientId = randomUUID()
    return { clientId, proof: sign(clientId, secret) }
}
