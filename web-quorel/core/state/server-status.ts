/*
 * Holds the server's last status and derives from it which features are available. The feature
 * hooks are built by `createStatusHook`, which reads the status through a derived atom, so
 * components depend on a few facts instead of the whole status. The predicates for debrid, torrent
 * and online streaming are shared, so that the combined hook agrees with the individual ones.
 */
import { atom, useAtomValue, useSetAtom } from "jotai"
import type { ServerStatus, ServerUser } from "../records/server-status"
import { stableAtom } from "./stable-atom"

/**
 * The last status that the server sent. Saved theme settings are added immediately, without waiting for a new status.
 */
export const serverStatusAtom = atom<ServerStatus | undefined>(undefined)

export function useServerStatus(): ServerStatus | undefined {
    return useAtomValue(serverStatusAtom)
}

/**
 * A component that only sets the status should use this, because it doesn't subscribe to the
 * status and isn't re-rendered by changes.
 */
export function useSetServerStatus() {
    return useSetAtom(serverStatusAtom)
}

export function useCurrentUser(): ServerUser | undefined {
    return useServerStatus()?.user ?? undefined
}

export function useIsSimulatedUser(): boolean {
    return useCurrentUser()?.isSimulated === true
}

export const useHasTorrentProvider = createStatusHook(({ settings }) => {
    const provider = settings?.library?.torrentProvider
    return { hasTorrentProvider: !!provider && provider !== "none" }
})

export const useHasDebridService = createStatusHook((status) => ({ hasDebridService: hasDebridService(status) }))

export const useHasTorrentStreaming = createStatusHook((status) => ({
    hasTorrentStreaming: hasTorrentStreaming(status),
}))

export const useHasOnlineStreaming = createStatusHook((status) => ({ hasOnlineStreaming: hasOnlineStreaming(status) }))

/**
 * Returns the provider as it's stored, even if it's "none" or debrid is disabled. Use
 * `useHasDebridService` to find out whether the service can be used.
 */
export const useSelectedDebridService = createStatusHook(({ debridSettings }) => ({
    selectedDebridService: debridSettings?.provider ?? undefined,
}))

export const useHasStreamingEnabled = createStatusHook((status) => ({
    hasStreamingEnabled: hasOnlineStreaming(status) || hasTorrentStreaming(status) || hasDebridService(status),
    hasTorrentOrDebridInclusion:
        (hasDebridService(status) && !!status.debridSettings?.includeDebridStreamInLibrary) ||
        (hasTorrentStreaming(status) && !!status.torrentstreamSettings?.includeInLibrary),
}))

function hasDebridService({ debridSettings }: ServerStatus): boolean {
    const provider = debridSettings?.provider
    return !!debridSettings?.enabled && !!provider && provider !== "none"
}

function hasTorrentStreaming({ torrentstreamSettings }: ServerStatus): boolean {
    return !!torrentstreamSettings?.enabled
}

function hasOnlineStreaming({ settings }: ServerStatus): boolean {
    return !!settings?.library?.enableOnlinestream
}

/**
 * Call this once per hook at module level, not while rendering, because each call creates a new
 * atom.
 */
function createStatusHook<Facts>(read: (status: ServerStatus) => Facts): () => Facts {
    // Until the first status arrives, an empty one is read, so `read` doesn't have to handle
    // undefined.
    const factsAtom = stableAtom((get) => read(get(serverStatusAtom) ?? {}))
    return () => useAtomValue(factsAtom)
}
