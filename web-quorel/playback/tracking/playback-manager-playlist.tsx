import { useAtomValue } from "jotai"
import { Play, Square } from "lucide-react"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { playbackManagerPlaylistAtom } from "./tracking-state"
import type { TrackedPlayback } from "./use-tracked-playback"

interface PlaybackManagerPlaylistProps {
    playback: TrackedPlayback
    /** Called when the user clicks to play the next episode or to stop the playlist. */
    onAct: () => void
}

/** Shows the next file in the playlist of the media player on the server's machine. */
export function PlaybackManagerPlaylist({
    playback: { playNextFile, stopPlaylist },
    onAct,
}: PlaybackManagerPlaylistProps) {
    const playlist = useAtomValue(playbackManagerPlaylistAtom)
    const nextDialog = useConfirmationDialog({
        title: "Play next episode",
        description: "Are you sure you want to play the next episode?",
        actionText: "Confirm",
        actionIntent: "success",
        onConfirm: playNextFile.run,
    })
    const stopDialog = useConfirmationDialog({
        title: "Play next",
        description: "Are you sure you want to stop the playlist? It will be deleted.",
        actionText: "Confirm",
        actionIntent: "alert",
        onConfirm: stopPlaylist.run,
    })
    if (!playlist?.next) return null

    const { next, remaining = 0 } = playlist
    const ask = (request: { isDone: boolean }, dialog: typeof nextDialog) => () => {
        if (request.isDone) return
        onAct()
        dialog.open()
    }
    return (
        <section className="relative space-y-2 border-t pt-5">
            <h4 className="font-semibold">Playlist</h4>
            {!!remaining && (
                <p className="text-muted text-sm tabular-nums">
                    {remaining} episode{remaining > 1 && "s"} after this one
                </p>
            )}
            <p className="truncate text-sm">Next: {next.name}</p>
            <button
                type="button"
                onClick={ask(playNextFile, nextDialog)}
                className="group picture-edge relative flex aspect-2/1 w-full cursor-pointer items-center justify-center overflow-hidden rounded-lg bg-subtle focus-ring"
            >
                <TovImage
                    src={next.mediaImage ?? ""}
                    alt=""
                    fill
                    placeholder={shimmerPlaceholder(700, 475)}
                    className="object-cover object-center opacity-50 transition-opacity group-hover:opacity-70"
                />
                <span className="relative flex items-center gap-2 font-semibold">
                    <Play aria-hidden="true" className="size-5 fill-current" /> Play next
                </span>
            </button>
            <NamedIconButton
                label="Stop the playlist"
                intent="alert-subtle"
                size="sm"
                icon={<Square />}
                loading={stopPlaylist.isDone}
                disabled={playNextFile.isDone}
                onClick={ask(stopPlaylist, stopDialog)}
                className="absolute top-3 right-0"
            />
            <ConfirmationDialog {...nextDialog} />
            <ConfirmationDialog {...stopDialog} />
        </section>
    )
}
