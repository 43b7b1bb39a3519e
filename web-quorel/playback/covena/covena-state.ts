import { atom, useAtomValue } from "jotai"
import type { CovenaStatus, WatchPartySession } from "@/core/records/covena"

export const covenaModalOpenAtom = atom(false)

/** Undefined until the server's first status event, null if the latest event contained no status. */
export const covenaStatusAtom = atom<CovenaStatus | null | undefined>(undefined)

export function useCovenaStatus(): CovenaStatus | null | undefined {
    return useAtomValue(covenaStatusAtom)
}

export const isInWatchPartyAtom = atom((get) => getWatchPartyRole(get(covenaStatusAtom)).isParticipant)

/** Whether playback follows the host of a watch party. */
export const isFollowingHostAtom = atom((get) => getWatchPartyRole(get(covenaStatusAtom)).isPeer)

export interface WatchPartyRole {
    watchPartySession: WatchPartySession | null | undefined
    /** "host" for the host, otherwise this server's peer ID. */
    currentUserPeerId: string | null
    isParticipant: boolean
    /** Whether playback follows the host. */
    isPeer: boolean
    isHost: boolean
}

/** Returns the current watch party and the user's role in it. */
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
