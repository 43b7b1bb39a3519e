import { useState } from "react"
import { useDeletePlaylist, useUpdatePlaylist } from "@/core/api/playlist"
import { pickChanges } from "@/core/api/record-change"
import { toast } from "@/core/browser/toast"
import type { LibraryCollection } from "@/core/records/library-collection"
import type { Playlist, PlaylistEpisode } from "@/core/records/playlist"
import { toStoredEpisodes, withWatchTypes } from "@/playback/playlists/editor/playlist-selection"
import { usePlaylistStreams } from "@/playback/playlists/editor/use-playlist-streams"
import { Button } from "@/ui/feedback/button"
import { DangerZone } from "@/ui/form/danger-zone"
import { Modal } from "@/ui/overlays/modal"
import { NO_PLAYLIST_NAME, PlaylistFields } from "./playlist-fields"

interface PlaylistEditorProps {
    collection: LibraryCollection | undefined
    playlist: Playlist
    onClose: () => void
}

/** Discards unsaved changes when it closes. */
export function PlaylistEditorModal({ isOpen, ...editor }: PlaylistEditorProps & { isOpen: boolean }) {
    return (
        <Modal
            open={isOpen}
            onOpenChange={editor.onClose}
            title="Edit playlist"
            contentClass="max-w-3xl"
            onInteractOutside={(event) => event.preventDefault()}
        >
            <PlaylistEditor {...editor} />
        </Modal>
    )
}

interface PlaylistEdits {
    name?: string
    episodes?: PlaylistEpisode[]
}

/** Stays open after saving. Shows changes from other devices once the user's own changes are saved. */
function PlaylistEditor({ collection, playlist, onClose }: PlaylistEditorProps) {
    const streams = usePlaylistStreams()
    const complete = ({ name, episodes, ...others }: Playlist) => ({
        ...others,
        name: name ?? "",
        episodes: withWatchTypes(episodes ?? [], streams),
    })
    const update = useUpdatePlaylist(complete)
    const deletion = useDeletePlaylist()
    const dbId = playlist.dbId ?? 0
    const [stored, setStored] = useState(playlist)
    const [edits, setEdits] = useState<PlaylistEdits>({})
    const { name, episodes } = { ...complete(stored), ...edits }

    function save() {
        if (!name) return toast.error(NO_PLAYLIST_NAME)
        const changes = pickChanges<PlaylistEdits>(complete(stored), edits)
        update.mutate(
            { ...changes, dbId, episodes: changes.episodes && toStoredEpisodes(changes.episodes) },
            {
                onSuccess: (saved) => {
                    if (saved) setStored(saved.sent)
                    setEdits((latest) => pickChanges(edits, latest))
                },
            },
        )
    }

    return (
        <>
            <PlaylistFields
                collection={collection}
                name={name}
                setName={(typed) => setEdits((latest) => ({ ...latest, name: typed }))}
                episodes={episodes}
                setEpisodes={(chosen) => setEdits((latest) => ({ ...latest, episodes: chosen }))}
            />
            <Button
                intent="white"
                className="w-full"
                disabled={episodes.length === 0}
                loading={update.isPending || deletion.isPending}
                onClick={save}
            >
                Update
            </Button>
            <DangerZone
                actionText="Delete playlist"
                onDelete={() => deletion.mutateAsync({ dbId }, { onSuccess: onClose })}
            />
        </>
    )
}
