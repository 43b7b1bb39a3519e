import { randomBytes, randomUUID } from "node:crypto"
import { isSameSecret, sign } from "./signatures"

const secret = randomBytes(32)

/**
 * Returns the client's ID if its signature (the proof) is valid, and otherwise a new ID. Until a client has received a
 * proof, each of its requests therefore gets a new ID.
 */
export function confirmIdentity(id: string | null, proof: string | null) {
    if (id && proof && isSameSecret(proof, sign(id, secret))) return { clientId: id, proof }
    const clientId = randomUUID()
    return { clientId, proof: sign(clientId, secret) }
}
