/*
 * Turns queued server events into the props of VideoCore. The inbox first passes through
 * `useAcceptedPlayerEvents`, and `useServerPlayback` takes the queue that this returns. What to
 * show comes from `nativePlayerStateAtom`, is reshaped for VideoCore, and also supplies the IDs
 * for the skip data. `end` serves both the player's own termination and the reset after a crash.
 */
import { useAtomValue } from "jotai"
import { useMemo } from "react"
import type { NativePlayerEvent, VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { useCancelVideoOnClose } from "@/playback/streams/use-end-streams"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import { useSkipData } from "../engine/use-skip-data"
import { VideoCore } from "../interface/video-core"
import { VideoCoreScope } from "../interface/video-core-scope"
import { BUILT_IN_PLAYER_ID, type NativePlayerState, nativePlayerStateAtom } from "../state/native-player-state"
import type { VideoCoreState } from "../state/video-core-state"
import { BrokenPlayer } from "./broken-player"
import type { EventQueue } from "./event-queue"
import { useAcceptedPlayerEvents } from "./use-accepted-player-events"
import { useServerPlayback } from "./use-server-playback"

interface NativePlayerProps {
    inbox: EventQueue<NativePlayerEvent>
}

/** The VideoCore player that opens over the page when the server opens a video. */
export function NativePlayer({ inbox }: NativePlayerProps) {
    // The hook call inside the JSX runs as part of this component, so outside the scope, whereas
    // the hooks of `OpenedPlayer` run inside it.
    return (
        <VideoCoreScope id={BUILT_IN_PLAYER_ID}>
            <OpenedPlayer inbox={useAcceptedPlayerEvents(inbox)} />
        </VideoCoreScope>
    )
}

function OpenedPlayer({ inbox }: NativePlayerProps) {
    // Called above the error boundary, so an error thrown while VideoCore renders doesn't unmount
    // this hook, and `onReset` can still call `end`.
    const { end, showFailure } = useServerPlayback(inbox)
    const cancelVideoOnClose = useCancelVideoOnClose()
    const state = useVideoCoreState(useAtomValue(nativePlayerStateAtom))
    // Without playback info, both values are undefined, and the skip data hook is still called, as
    // hooks must run on every render.
    const { media, episode } = state.playbackInfo ?? {}
    const { data: skipData } = useSkipData(media?.idMal, episode?.progressNumber ?? undefined)

    return (
        <ErrorBoundary
            fallback={BrokenPlayer}
            onReset={() => {
                cancelVideoOnClose()
                end()
            }}
        >
            <VideoCore
                id={BUILT_IN_PLAYER_ID}
                state={state}
                aniSkipData={skipData}
                onTerminateStream={end}
                onError={showFailure}
            />
        </ErrorBoundary>
    )
}

function useVideoCoreState({ active, loadingState, playbackError, playbackInfo }: NativePlayerState): VideoCoreState {
    // `toVideoCorePlayback` creates a new object on each call. The memo keeps its identity until
    // one of the four fields changes.
    return useMemo(
        () => ({
            active,
            loadingState,
            playbackError,
            playbackInfo: playbackInfo && toVideoCorePlayback(playbackInfo),
        }),
        [active, loadingState, playbackError, playbackInfo],
    )
}

/** In the server's record, `streamType` is the kind of source, which the player calls `playbackType`. */
function toVideoCorePlayback({
    streamType: playbackType,
    ...playbackInfo
}: NonNullable<NativePlayerState["playbackInfo"]>): VideoCorePlaybackInfo {
    // A record with `streamType` "torrent" becomes one with `playbackType` "torrent" and
    // `streamType` "native".
    return { ...playbackInfo, playbackType, streamType: "native" }
}
