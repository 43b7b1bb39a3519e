import { useAtomValue, useStore } from "jotai"
import { ScopeProvider } from "jotai-scope"
import { type ReactNode, useLayoutEffect, useState } from "react"
import { VIDEO_CORE_PLAYER_ATOMS, videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { VideoRequesterContext } from "@/playback/streams/video-requester"
import {
    selectedTorrentsAtom,
    torrentSearchDrawerTypeAtom,
    torrentSearchEpisodeNumberAtom,
} from "@/torrents/torrent-search-state"
import { BUILT_IN_PLAYER_ID, NATIVE_PLAYER_INITIAL_STATE, nativePlayerStateAtom } from "../state/native-player-state"

/** These atoms are scoped, so that a torrent search over the video doesn't change the search on the page below. */
const TORRENT_SEARCH_ATOMS = [torrentSearchDrawerTypeAtom, torrentSearchEpisodeNumberAtom, selectedTorrentsAtom]

export interface VideoCoreScopeProps {
    /** Doesn't change while the player is mounted. */
    id: string
    children: ReactNode
}

/**
 * Gives a player its own values of the player atoms. Renders nothing while another player is active. A player inside a
 * page becomes active when it mounts.
 */
export function VideoCoreScope({ id, children }: VideoCoreScopeProps) {
    const page = useStore()
    const activePlayerId = useAtomValue(videoCoreActivePlayerIdAtom)

    useLayoutEffect(() => {
        if (id === BUILT_IN_PLAYER_ID) return
        page.set(videoCoreActivePlayerIdAtom, id)
        page.set(nativePlayerStateAtom, NATIVE_PLAYER_INITIAL_STATE)
        return () => page.set(videoCoreActivePlayerIdAtom, null)
    }, [page, id])

    if (activePlayerId && activePlayerId !== id) return null
    return <PlayerAtomsScope>{children}</PlayerAtomsScope>
}

/** Gives the player in `children` its own values of the player atoms, separate from other players on the page. */
export function PlayerAtomsScope({ children }: { children: ReactNode }) {
    // Read the list on mount, because modules add atoms to it while the player's code loads.
    const [atoms] = useState(() => [...VIDEO_CORE_PLAYER_ATOMS, ...TORRENT_SEARCH_ATOMS])
    return (
        <ScopeProvider atoms={atoms}>
            <VideoRequesterContext value="player">{children}</VideoRequesterContext>
        </ScopeProvider>
    )
}
