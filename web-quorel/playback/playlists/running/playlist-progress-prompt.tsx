import { useAtom } from "jotai"
import { Button } from "@/ui/feedback/button"
import { Modal } from "@/ui/overlays/modal"
import { playlistProgressPromptAtom } from "../playlist-state"
import { usePlaylistManager } from "../use-playlist-manager"

/** Before another episode plays, asks whether the current one counts as watched. */
export function PlaylistProgressPrompt() {
    const [direction, setDirection] = useAtom(playlistProgressPromptAtom)
    const { onConfirmedProgress, playEpisodeRequestPending } = usePlaylistManager()
    return (
        <Modal
            open={direction !== null}
            onOpenChange={(isOpen) => !isOpen && setDirection(null)}
            title="Update progress?"
            description="Do you want to update the progress of the current episode?"
            contentClass="max-w-md"
            footer={
                <>
                    <Button
                        intent="gray-subtle"
                        disabled={playEpisodeRequestPending}
                        onClick={() => onConfirmedProgress(false)}
                    >
                        No
                    </Button>
                    <Button disabled={playEpisodeRequestPending} onClick={() => onConfirmedProgress(true)}>
                        Yes
                    </Button>
                </>
            }
        />
    )
}
