import { useAtomValue, useStore } from "jotai"
import { ScopeProvider } from "jotai-scope"
import { type ReactNode, useLayoutEffect, useState } from "react"
import { VIDEO_CORE_PLAYER_ATOMS, videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { FilmAskerContext } from "@/playback/streams/film-asker"
import {
    selectedTorrentsAtom,
    torrentSearchDrawerTypeAtom,
    torrentSearchEpisodeNumberAtom,
} from "@/torrents/torrent-search-state"
import { NATIVE_PLAYER_ID, NATIVE_PLAYER_INITIAL_STATE, nativePlayerStateAtom } from "../state/native-player-state"

/** A torrent search over the film leaves that of the page beneath alone. */
const TORRENT_SEARCH_ATOMS = [torrentSearchDrawerTypeAtom, torrentSearchEpisodeNumberAtom, selectedTorrentsAtom]

export interface VideoCoreScopeProps {
    /** Doesn't change while the player is mounted. */
    id: string
    children: ReactNode
}

/** Gives a player atoms of its own. Of several players one shows: the page's that was mounted last, else the server's. */
export function VideoCoreScope({ id, children }: VideoCoreScopeProps) {
    const page = useStore()
    const activePlayerId = useAtomValue(videoCoreActivePlayerIdAtom)

    useLayoutEffect(() => {
        if (id === NATIVE_PLAYER_ID) return
        page.set(videoCoreActivePlayerIdAtom, id)
        page.set(nativePlayerStateAtom, NATIVE_PLAYER_INITIAL_STATE)
        return () => page.set(videoCoreActivePlayerIdAtom, null)
    }, [page, id])

    if (activePlayerId && activePlayerId !== id) return null
    return <PlayerAtomsScope>{children}</PlayerAtomsScope>
}

/** Whatever else plays in the page has other values. */
export function PlayerAtomsScope({ children }: { children: ReactNode }) {
    // The list is complete once every player's code is there.
    const [atoms] = useState(() => [...VIDEO_CORE_PLAYER_ATOMS, ...TORRENT_SEARCH_ATOMS])
    return (
        <ScopeProvider atoms={atoms}>
            <FilmAskerContext value="player">{children}</FilmAskerContext>
        </ScopeProvider>
    )
}
