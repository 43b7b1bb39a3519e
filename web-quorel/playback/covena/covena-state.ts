import { atom, useAtomValue } from "jotai"
import type { CovenaStatus, WatchPartySession } from "@/core/records/covena"

export const covenaModalOpenAtom = atom(false)

/** Absent until the server has first told; null when it told nothing. */
export const covenaStatusAtom = atom<CovenaStatus | null | undefined>(undefined)

export function useCovenaStatus(): CovenaStatus | null | undefined {
    return useAtomValue(covenaStatusAtom)
}

/** Whether the user has joined the watch party that there is. */
export const isInWatchPartyAtom = atom((get) => getWatchPartyRole(get(covenaStatusAtom)).isParticipant)

/** In a watch party the host decides when the film pauses. */
export const isFollowingHostAtom = atom((get) => getWatchPartyRole(get(covenaStatusAtom)).isPeer)

export interface WatchPartyRole {
    watchPartySession: WatchPartySession | null | undefined
    /** "host" for the host, else this server's id there. */
    currentUserPeerId: string | null
    isParticipant: boolean
    /** The playback follows the host's. */
    isPeer: boolean
    isHost: boolean
}

/** The watch party, and what part the user has in it. */
export function useWatchPartySession(): WatchPartyRole {
    return getWatchPartyRole(useCovenaStatus())
}

export function getWatchPartyRole(status: CovenaStatus | null | undefined): WatchPartyRole {
    const watchPartySession = status?.currentWatchPartySession
    const currentUserPeerId = status?.isHost ? "host" : (status?.hostConnectionStatus?.peerId ?? null)
    const participants = watchPartySession?.participants
    const participant = currentUserPeerId ? participants?.[currentUserPeerId] : undefined
    const isHost = currentUserPeerId === "host"
    const isParticipant = !!participants && (isHost || !!participant)
    return {
        watchPartySession,
        currentUserPeerId,
        isParticipant,
        isPeer: isParticipant && !!currentUserPeerId && !isHost && participant?.isRelayOrigin !== true,
        isHost,
    }
}
