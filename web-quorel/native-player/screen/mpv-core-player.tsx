import { useAtomValue, useStore } from "jotai"
import { useEffect, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import { redactSecrets } from "@/core/browser/redact-secrets"
import type { MpvCoreCommand } from "@/core/records/mpv-core-messages"
import { useWebsocketSender } from "@/core/socket/use-websocket-sender"
import { mpvCoreStateAtom } from "@/core/state/mpv-core"
import { useVideoCorePlaylist } from "@/playback/navigation/use-video-core-playlist"
import { useVideoCorePlaylistSetup } from "@/playback/navigation/use-video-core-playlist-setup"
import { useReplacePagePlayer } from "@/playback/start/use-replace-page-player"
import { isPlayerClosedByUserAtom, streamRecordsAtom } from "@/playback/streams/stream-state"
import { useCancelVideoOnClose } from "@/playback/streams/use-end-streams"
import { BrokenPlayer } from "@/player/host/broken-player"
import type { EventQueue } from "@/player/host/event-queue"
import { PlayerAtomsScope } from "@/player/interface/video-core-scope"
import { isPagePlayerActiveAtom } from "@/player/state/native-player-state"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { obeyCommand } from "../playback/commands"
import { NativePlayback } from "../playback/native-playback"
import { runEffectsWhenPlayerOpens } from "../playback/while-open"
import { connectControls } from "./connect-controls"
import { MpvCoreView } from "./mpv-core-view"
import { NativePlaybackContext } from "./use-native-playback"

const log = createLogger("MPV CORE")

interface MpvCorePlayerProps {
    inbox: EventQueue<MpvCoreCommand>
}

/** The native player, which the server opens and controls. */
export function MpvCorePlayer(props: MpvCorePlayerProps) {
    return (
        <PlayerAtomsScope>
            <OpenedPlayer {...props} />
        </PlayerAtomsScope>
    )
}

function OpenedPlayer({ inbox }: MpvCorePlayerProps) {
    const playback = usePlayback(inbox)
    useEpisodeNavigation(playback)
    return (
        <ErrorBoundary fallback={BrokenPlayer} onReset={() => playback.dismiss("error closed")}>
            <NativePlaybackContext value={playback}>
                <MpvCoreView />
            </NativePlaybackContext>
        </ErrorBoundary>
    )
}

function usePlayback(inbox: EventQueue<MpvCoreCommand>): NativePlayback {
    const player = useStore()
    const { sendMessage } = useWebsocketSender()
    const [playback] = useState(
        () => new NativePlayback(player, (payload) => sendMessage({ type: "mpvcore", payload })),
    )
    const replacePagePlayer = useReplacePagePlayer()
    const obey = useLatestCallback((command: MpvCoreCommand) => {
        log.info(command.type, redactSecrets(command.payload))
        const video = command.type === "watch" ? command.payload : null
        // A video that the user has cancelled must not close a page's own player, which may show another video.
        const isGivenUp = video && player.get(isPlayerClosedByUserAtom)
        if (video && !isGivenUp) replacePagePlayer({ id: video.id, mediaId: video.media?.id, type: video.playbackType })
        if (isGivenUp || !player.get(isPagePlayerActiveAtom)) obeyCommand(playback, command)
        else if (video) playback.refuse(video)
        else if (command.type === "open-and-await") player.set(streamRecordsAtom, { type: "player-opened" })
        else if (command.type === "abort-open" || command.type === "stream-error") {
            player.set(streamRecordsAtom, { type: "player-failed" })
        }
    })
    useEffect(() => {
        const ends = [connectControls(playback), runEffectsWhenPlayerOpens(playback), inbox.setConsumer(obey)]
        return () => {
            // This runs, for example, when the user selects VideoCore in the settings. Notify the server, so that it
            // ends the stream.
            playback.terminate("user terminated player")
            playback.close()
            for (const end of ends) end()
        }
    }, [playback, inbox, obey])
    return playback
}

function useEpisodeNavigation(playback: NativePlayback): void {
    useVideoCorePlaylistSetup(useAtomValue(mpvCoreStateAtom))
    const { playEpisode, handleVideoEnd } = useVideoCorePlaylist()
    const cancelVideoOnClose = useCancelVideoOnClose()
    useEffect(() => {
        playback.navigation = { playEpisode, handleVideoEnd }
        playback.cancelVideoOnClose = cancelVideoOnClose
    }, [playback, playEpisode, handleVideoEnd, cancelVideoOnClose])
}
