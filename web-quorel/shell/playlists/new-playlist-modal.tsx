import { type ReactElement, useState } from "react"
import { useCreatePlaylist } from "@/core/api/playlist"
import { toast } from "@/core/browser/toast"
import type { LibraryCollection } from "@/core/records/library-collection"
import type { PlaylistEpisode } from "@/core/records/playlist"
import { toStoredEpisodes } from "@/playback/playlists/editor/playlist-selection"
import { Button } from "@/ui/feedback/button"
import { Modal } from "@/ui/overlays/modal"
import { NO_PLAYLIST_NAME, PlaylistFields } from "./playlist-fields"

interface NewPlaylistModalProps {
    collection: LibraryCollection | undefined
    trigger: ReactElement
}

/**
 * The user's input is kept when the dialog closes. It's cleared when the playlist has been created or the playlists
 * drawer closes.
 */
export function NewPlaylistModal({ collection, trigger }: NewPlaylistModalProps) {
    const [isOpen, setOpen] = useState(false)
    const [name, setName] = useState("")
    const [episodes, setEpisodes] = useState<PlaylistEpisode[]>([])
    const { mutate: create, isPending } = useCreatePlaylist()

    function save() {
        if (!name) return toast.error(NO_PLAYLIST_NAME)
        const clear = () => {
            setName("")
            setEpisodes([])
        }
        setOpen(false)
        create({ name, episodes: toStoredEpisodes(episodes) }, { onSuccess: clear })
    }

    return (
        <Modal
            open={isOpen}
            onOpenChange={setOpen}
            trigger={trigger}
            title="Create a playlist"
            contentClass="max-w-3xl"
            onInteractOutside={(event) => event.preventDefault()}
        >
            <PlaylistFields
                collection={collection}
                name={name}
                setName={setName}
                episodes={episodes}
                setEpisodes={setEpisodes}
                // Creating the playlist clears the fields, so prevent changes until then if the user reopens the dialog.
                isLocked={isPending}
            />
            <Button
                intent="white"
                className="w-full"
                disabled={episodes.length === 0}
                loading={isPending}
                onClick={save}
            >
                Create
            </Button>
        </Modal>
    )
}
