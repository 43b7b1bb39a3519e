import { randomBytes, randomUUID } from "node:crypto"
import { isSameSecret, sign } from "./signatures"

const secret = randomBytes(32)

/**
 * A client keeps the id that it can prove, else it gets another. So each of a page's first requests, sent at once, makes
 * it another client.
 */
export function confirmIdentity(id: string | null, proof: string | null) {
    if (id && proof && isSameSecret(proof, sign(id, secret))) return { clientId: id, proof }
    const clientId = randomUUID()
    return { clientId, proof: sign(clientId, secret) }
}
