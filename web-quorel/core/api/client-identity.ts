import { generateUuidV4 } from "../browser/uuid"

const CLIENT_ID_KEY = "tovarin-client-id"
const CLIENT_ID_PROOF_KEY = "tovarin-client-id-proof"

/** Identifies this client to the server. The proof comes from the server and is only stored and sent back. */
export interface ClientIdentity {
    clientId: string
    clientIdProof: string
}

let identity: ClientIdentity = { clientId: "", clientIdProof: "" }
const listeners = new Set<(identity: ClientIdentity) => void>()

/** Returns the current identity. Generates an ID if there is none yet. */
export function ensureClientIdentity(): ClientIdentity {
    const current = loadIdentity()
    return current.clientId ? current : setClientIdentity(generateClientId())
}

export function getClientId(): string {
    return ensureClientIdentity().clientId
}

export function getClientIdProof(): string {
    return loadIdentity().clientIdProof
}

/**
 * Stores an ID and its proof. An ID without a proof clears the old proof. If both are unchanged, the identity remains
 * the same object and listeners aren't notified.
 */
export function setClientIdentity(id: string | null | undefined, proof?: string | null): ClientIdentity {
    const next = { clientId: id?.trim() ?? "", clientIdProof: proof?.trim() ?? "" }
    if (!next.clientId) return identity

    const changed = next.clientId !== identity.clientId || next.clientIdProof !== identity.clientIdProof
    if (changed) identity = next
    storeIdentity(next)
    if (changed) for (const listener of listeners) listener(next)
    return identity
}

export function subscribeClientIdentity(listener: (identity: ClientIdentity) => void): () => void {
    listeners.add(listener)
    return () => {
        listeners.delete(listener)
    }
}

function loadIdentity(): ClientIdentity {
    if (!identity.clientId && !identity.clientIdProof) {
        identity = {
            clientId: readItem(() => localStorage, CLIENT_ID_KEY),
            clientIdProof: readItem(() => sessionStorage, CLIENT_ID_PROOF_KEY),
        }
    }
    return identity
}

/** `storage` is a function, because accessing a blocked storage throws an error. */
function readItem(storage: () => Storage, key: string): string {
    try {
        return storage().getItem(key)?.trim() ?? ""
    } catch {
        return ""
    }
}

/** If storage is blocked, the identity is only kept until the page closes. */
function storeIdentity({ clientId, clientIdProof }: ClientIdentity): void {
    try {
        localStorage.setItem(CLIENT_ID_KEY, clientId)
    } catch {}
    try {
        if (clientIdProof) sessionStorage.setItem(CLIENT_ID_PROOF_KEY, clientIdProof)
        else sessionStorage.removeItem(CLIENT_ID_PROOF_KEY)
    } catch {}
}

function generateClientId(): string {
    if (globalThis.crypto) return generateUuidV4()
    return `tovarin-${Math.random().toString(16).slice(2)}-${Date.now().toString(16)}`
}
