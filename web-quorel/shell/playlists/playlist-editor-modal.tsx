import { type ReactElement, useEffect, useState } from "react"
import { useCreatePlaylist, useDeletePlaylist, useUpdatePlaylist } from "@/core/api/playlist"
import { toast } from "@/core/browser/toast"
import type { LibraryCollection } from "@/core/records/library-collection"
import type { Playlist, PlaylistEpisode } from "@/core/records/playlist"
import { type ChosenEpisodesProps, PlaylistEpisodesEditor } from "@/playback/playlists/editor/playlist-episodes-editor"
import { PlaylistMediaEpisodesModal } from "@/playback/playlists/editor/playlist-media-episodes-modal"
import { toStoredEpisodes } from "@/playback/playlists/editor/playlist-selection"
import { usePlaylistEditorManager } from "@/playback/playlists/use-playlist-editor-manager"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { DangerZone } from "@/ui/form/danger-zone"
import { FormFields } from "@/ui/form/form-fields"
import { Modal } from "@/ui/overlays/modal"
import { findEntry } from "./find-entry"

interface PlaylistEditorModalProps {
    collection: LibraryCollection | undefined
    /** Without one, a new playlist is made. */
    playlist?: Playlist
    trigger: ReactElement
}

export function PlaylistEditorModal({ collection, playlist, trigger }: PlaylistEditorModalProps) {
    const [isOpen, setOpen] = useState(false)
    const [name, setName] = useState("")
    const [episodes, setEpisodes] = useState<PlaylistEpisode[]>([])
    const creation = useCreatePlaylist()
    const update = useUpdatePlaylist()
    const deletion = useDeletePlaylist()

    function load({ name, episodes }: Playlist) {
        setName(name ?? "")
        setEpisodes(episodes ?? [])
    }
    function changeOpen(isOpening: boolean) {
        // What was changed, but not sent, is dropped. A new playlist waits until it is made.
        if (isOpening && playlist) load(update.isPending ? update.variables : playlist)
        setOpen(isOpening)
    }

    function save() {
        if (!name) {
            toast.error("Please enter a name for the playlist")
            return
        }
        const request = { name, episodes: toStoredEpisodes(episodes) }
        if (playlist) {
            update.mutate({ dbId: playlist.dbId ?? 0, ...request })
            return
        }
        setOpen(false)
        creation.mutate(request, { onSuccess: () => load({}) })
    }

    return (
        <Modal
            open={isOpen}
            onOpenChange={changeOpen}
            trigger={trigger}
            title={playlist ? "Edit playlist" : "Create a playlist"}
            contentClass="max-w-3xl"
            onInteractOutside={(event) => event.preventDefault()}
        >
            {/* Opened again, the dialog for a new playlist is emptied as soon as the last one is made. */}
            <FormFields isLocked={creation.isPending} className="space-y-4">
                <TextInput label="Name" value={name} onValueChange={setName} />
                <PlaylistEpisodesEditor episodes={episodes} setEpisodes={setEpisodes} libraryCollection={collection} />
            </FormFields>
            {!creation.isPending && (
                <SelectedAnimeEpisodes collection={collection} episodes={episodes} setEpisodes={setEpisodes} />
            )}
            <Button
                intent="white"
                className="w-full"
                disabled={episodes.length === 0}
                loading={creation.isPending || update.isPending || deletion.isPending}
                onClick={save}
            >
                {playlist ? "Update" : "Create"}
            </Button>
            {playlist && (
                <DangerZone
                    actionText="Delete playlist"
                    onDelete={() => deletion.mutateAsync({ dbId: playlist.dbId ?? 0 }).then(() => setOpen(false))}
                />
            )}
        </Modal>
    )
}

/** One dialog for whichever anime is selected; it stays for as long as it takes to close. */
function SelectedAnimeEpisodes({
    collection,
    ...chosen
}: ChosenEpisodesProps & { collection: LibraryCollection | undefined }) {
    const { selectedMedia } = usePlaylistEditorManager()
    const selected = findEntry(collection, selectedMedia)
    const [shown, setShown] = useState(selected)
    if (selected && selected !== shown) setShown(selected)
    // Of two dialogs that open at once, the inner one would lie below.
    const [isEditorOpen, setEditorOpen] = useState(false)
    useEffect(() => setEditorOpen(true), [])
    return isEditorOpen && shown && <PlaylistMediaEpisodesModal key={shown.mediaId} entry={shown} {...chosen} />
}
