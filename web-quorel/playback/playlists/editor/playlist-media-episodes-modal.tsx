/*
 * Shows the episode selector for one anime in a dialog that keeps no open state of its own. It's
 * open while the editor manager's selected media equals this entry's media ID, so at most one
 * anime's dialog is open at a time. The chosen episodes pass straight through to the selector.
 */
import type { LibraryCollectionEntry } from "@/core/records/library-collection"
import { languageOf } from "@/ui/media/media-text"
import { Modal } from "@/ui/overlays/modal"
import { usePlaylistEditorManager } from "../use-playlist-editor-manager"
import type { ChosenEpisodesProps } from "./playlist-episodes-editor"
import { PlaylistMediaEpisodeSelector } from "./playlist-media-episode-selector"

interface PlaylistMediaEpisodesModalProps extends ChosenEpisodesProps {
    entry: LibraryCollectionEntry
}

/** Lets the user select which episodes of an anime are in the playlist. */
export function PlaylistMediaEpisodesModal({ entry, ...chosen }: PlaylistMediaEpisodesModalProps) {
    const { selectedMedia, setSelectedMedia, setEpisodeToAdd } = usePlaylistEditorManager()
    const { userPreferred, romaji } = entry.media?.title ?? {}
    const title = userPreferred || romaji
    // Both values are cleared together, so that an episode set while this anime was selected isn't
    // left in the manager after the dialog closes.
    const close = () => {
        setSelectedMedia(null)
        setEpisodeToAdd(null)
    }
    return (
        <Modal
            open={selectedMedia === entry.mediaId}
            onOpenChange={(isOpen) => !isOpen && close()}
            title={title && <span lang={languageOf(title)}>{title}</span>}
            contentClass="max-w-2xl"
        >
            <PlaylistMediaEpisodeSelector entry={entry} {...chosen} />
        </Modal>
    )
}
