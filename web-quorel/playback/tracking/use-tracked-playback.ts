import { useAtomValue, useSetAtom } from "jotai"
import {
    usePlaybackCancelCurrentPlaylist,
    usePlaybackPlaylistNext,
    usePlaybackPlayNextEpisode,
    usePlaybackSyncCurrentProgress,
} from "@/core/api/playback-manager"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { noteProgressUpdatedAtom, playbackManagerPlaylistAtom, progressTrackingStateAtom } from "./tracking-state"

/**
 * Returns actions for the file that plays in the media player on the server's machine. Except for `updateProgress`, an
 * action that has succeeded does nothing until the next file plays.
 */
export function useTrackedPlayback() {
    const filename = useAtomValue(progressTrackingStateAtom)?.filename
    const entryName = useAtomValue(playbackManagerPlaylistAtom)?.current?.name
    return {
        updateProgress: usePlaybackSyncCurrentProgress(useSetAtom(noteProgressUpdatedAtom)),
        playNextEpisode: useOnce(filename, usePlaybackPlayNextEpisode(filename)),
        playNextFile: useOnce(entryName, usePlaybackPlaylistNext(entryName)),
        stopPlaylist: useOnce(entryName, usePlaybackCancelCurrentPlaylist(entryName)),
    }
}

interface Request {
    mutate: (variables: undefined, options: { onSuccess: () => void }) => void
    isPending: boolean
}

function useOnce(subject: unknown, { mutate, isPending }: Request) {
    const [isDone, setDone] = useResettingState(subject, false)
    return {
        isPending,
        isDone,
        run: () => {
            if (!isDone && !isPending) mutate(undefined, { onSuccess: () => setDone(true) })
        },
    }
}

export type TrackedPlayback = ReturnType<typeof useTrackedPlayback>
