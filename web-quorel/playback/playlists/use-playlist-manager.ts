import { atom, useAtomValue, useSetAtom, useStore } from "jotai"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { Playlist } from "@/core/records/playlist"
import { clientIdAtom } from "@/core/socket/socket-state"
import { useWebsocketSender } from "@/core/socket/use-websocket-sender"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useDevicePlaybackSettings, useMediastreamActiveOnDevice } from "../start/device-playback-settings"
import { findPlaylistNeighbours } from "./playlist-episode"
import {
    currentPlaylistAtom,
    currentPlaylistEpisodeAtom,
    type PlaylistDirection,
    playlistProgressPromptAtom,
} from "./playlist-state"

const log = createLogger("PLAYLIST")

/**
 * Time in ms during which further requests to play an episode are ignored. The server needs a moment to start another
 * episode, and a second click would skip one.
 */
const REQUEST_TIME = 2500
const playEpisodeRequestPendingAtom = atom(false)
let pendingTimer: ReturnType<typeof setTimeout> | undefined

const setPendingAtom = atom(null, (_, set, isPending: boolean) => {
    clearTimeout(pendingTimer)
    set(playEpisodeRequestPendingAtom, isPending)
    if (isPending) pendingTimer = setTimeout(() => set(playEpisodeRequestPendingAtom, false), REQUEST_TIME)
})

/** Returns the current playlist, with functions to start, stop and control it. */
export function usePlaylistManager() {
    const store = useStore()
    const currentPlaylist = useAtomValue(currentPlaylistAtom)
    const currentEpisode = useAtomValue(currentPlaylistEpisodeAtom)
    const playEpisodeRequestPending = useAtomValue(playEpisodeRequestPendingAtom)
    const setPending = useSetAtom(setPendingAtom)
    const { sendMessage } = useWebsocketSender()
    const { electronPlaybackMethod, downloadedMediaPlayback, torrentStreamingPlayback } = useDevicePlaybackSettings()
    const { activeOnDevice } = useMediastreamActiveOnDevice()

    const requestEpisode = (which: PlaylistDirection, isCurrentCompleted: boolean) => {
        if (store.get(playEpisodeRequestPendingAtom)) return
        setPending(true)
        sendMessage({ type: "playlist", payload: { type: "play-episode", payload: { which, isCurrentCompleted } } })
    }

    return {
        currentPlaylist,
        ...findPlaylistNeighbours(currentPlaylist, currentEpisode),
        playEpisodeRequestPending,
        startPlaylist: useLatestCallback(({ dbId }: Playlist) => {
            toast.info("Starting playlist...")
            const ownMethod = electronPlaybackMethod === "default" ? undefined : electronPlaybackMethod
            const payload = {
                clientId: store.get(clientIdAtom) ?? "",
                dbId: dbId ?? 0,
                localFilePlaybackMethod: ownMethod ?? (activeOnDevice ? "transcode" : downloadedMediaPlayback),
                streamPlaybackMethod: ownMethod ?? torrentStreamingPlayback,
            }
            sendMessage({ type: "playlist", payload: { type: "start-playlist", payload } })
        }),
        stopPlaylist: useLatestCallback(() => {
            log.info("Sending stop playlist event")
            setPending(false)
            sendMessage({ type: "playlist", payload: { type: "stop-playlist" } })
        }),
        /** Plays the current episode again. */
        reopenEpisode: useLatestCallback(() => {
            sendMessage({ type: "playlist", payload: { type: "reopen-episode" } })
        }),
        /**
         * Plays another episode. Unless `skipProgressPrompt` is true, first asks whether the current one counts as
         * watched.
         */
        playEpisode: useLatestCallback((which: PlaylistDirection, skipProgressPrompt: boolean) => {
            if (store.get(playEpisodeRequestPendingAtom)) return
            if (skipProgressPrompt) requestEpisode(which, false)
            else store.set(playlistProgressPromptAtom, which)
        }),
        onConfirmedProgress: useLatestCallback((isCurrentCompleted: boolean) => {
            const which = store.get(playlistProgressPromptAtom)
            store.set(playlistProgressPromptAtom, null)
            if (which) requestEpisode(which, isCurrentCompleted)
        }),
    }
}
