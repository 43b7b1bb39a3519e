import { randomBytes, randomUUID } from "node:crypto"
import { isSameSecret, sign } from "./signatures"

const secret = randomBytes(32)

/**
 * A client keeps the id that it can prove, else it gets another. That one follows from the id it brought, so the first
 * requests of a page, sent at once, all make it the same client.
 */
export function confirmIdentity(id: string | null, proof: string | null) {
    if (id && proof && isSameSecret(proof, sign(id, secret))) return { clientId: id, proof }
    const clientId = sign(`instead of ${id || randomUUID()}`, secret)
    return { clientId, proof: sign(clientId, secret) }
}
