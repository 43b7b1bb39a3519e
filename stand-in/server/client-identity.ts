import { randomBytes, randomUUID } from "node:crypto"
import { isSameSecret, sign } from "./signatures"

const secret = randomBytes(32)

/**
 * A client keeps its ID if the proof matches, otherwise it gets a new one. If a page sends several first requests at
 * once, each therefore gets a different ID.
 */
export function confirmIdentity(id: string | null, proof: string | null) {
    if (id && proof && isSameSecret(proof, sign(id, secret))) return { clientId: id, proof }
    const clientId = randomUUID()
    return { clientId, proof: sign(clientId, secret) }
}
