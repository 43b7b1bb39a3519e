import { useEffect, useState } from "react"
import type { LibraryCollection } from "@/core/records/library-collection"
import { type ChosenEpisodesProps, PlaylistEpisodesEditor } from "@/playback/playlists/editor/playlist-episodes-editor"
import { PlaylistMediaEpisodesModal } from "@/playback/playlists/editor/playlist-media-episodes-modal"
import { usePlaylistEditorManager } from "@/playback/playlists/use-playlist-editor-manager"
import { TextInput } from "@/ui/fields/text-input"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"
import { findEntry } from "./find-entry"

export const NO_PLAYLIST_NAME = "Please enter a name for the playlist"

interface PlaylistFieldsProps extends ChosenEpisodesProps {
    collection: LibraryCollection | undefined
    name: string
    setName: (name: string) => void
    isLocked?: boolean
}

export function PlaylistFields({ collection, name, setName, isLocked = false, ...chosen }: PlaylistFieldsProps) {
    return (
        <>
            <LockableFieldset isLocked={isLocked} className="space-y-4">
                <TextInput label="Name" value={name} onValueChange={setName} />
                <PlaylistEpisodesEditor {...chosen} libraryCollection={collection} />
            </LockableFieldset>
            {!isLocked && <SelectedAnimeEpisodes collection={collection} {...chosen} />}
        </>
    )
}

/**
 * The dialog for selecting episodes of an anime. It stays mounted after the anime is deselected, so that it can animate
 * out.
 */
function SelectedAnimeEpisodes({
    collection,
    ...chosen
}: ChosenEpisodesProps & { collection: LibraryCollection | undefined }) {
    const { selectedMedia } = usePlaylistEditorManager()
    const selected = findEntry(collection, selectedMedia)
    const [shown, setShown] = useState(selected)
    if (selected && selected !== shown) setShown(selected)
    // Open this dialog one render after the outer one. If both opened at once, the outer one would cover this one.
    const [isEditorOpen, setEditorOpen] = useState(false)
    useEffect(() => setEditorOpen(true), [])
    return isEditorOpen && shown && <PlaylistMediaEpisodesModal key={shown.mediaId} entry={shown} {...chosen} />
}
