import { generateUuidV4 } from "../browser/uuid"

const CLIENT_ID_KEY = "tovarin-client-id"
const CLIENT_ID_PROOF_KEY = "tovarin-client-id-proof"

/** How the server tells its clients apart. The proof comes from the server and is only kept and sent back. */
export interface ClientIdentity {
    clientId: string
    clientIdProof: string
}

let identity: ClientIdentity = { clientId: "", clientIdProof: "" }
const listeners = new Set<(identity: ClientIdentity) => void>()

/** The current identity, with a new id when there is none yet. */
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

/** Takes over the pair that the server sent; an id without a proof clears the old proof. An equal pair changes nothing. */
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

/** A storage is handed over as a function, since a browser that blocks it throws as soon as it is named. */
function readItem(storage: () => Storage, key: string): string {
    try {
        return storage().getItem(key)?.trim() ?? ""
    } catch {
        return ""
    }
}

/** Without storage the identity lasts until the page closes. */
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
