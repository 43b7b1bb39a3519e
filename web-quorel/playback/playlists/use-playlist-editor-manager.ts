import { atom, useAtom } from "jotai"
import { startTransition, useCallback } from "react"

/** The playlists drawer. */
export const playlistsModalOpenAtom = atom(false)
const selectedMediaAtom = atom<number | null>(null)
const episodeToAddAtom = atom<string | null>(null)

/** What the playlists drawer and its editor are about. Cards open them on an anime, or on one of its episodes. */
export function usePlaylistEditorManager() {
    const [isModalOpen, setModalOpen] = useAtom(playlistsModalOpenAtom)
    const [selectedMedia, setSelectedMedia] = useAtom(selectedMediaAtom)
    /** The `aniDBEpisode` of an episode that waits to be added. */
    const [episodeToAdd, setEpisodeToAdd] = useAtom(episodeToAddAtom)

    const selectMediaAndOpenEditor = useCallback(
        (mediaId: number) => {
            setSelectedMedia(mediaId)
            startTransition(() => setModalOpen(true))
        },
        [setSelectedMedia, setModalOpen],
    )
    const selectEpisodeToAddAndOpenEditor = useCallback(
        (mediaId: number, aniDBEpisode: string) => {
            setEpisodeToAdd(aniDBEpisode)
            selectMediaAndOpenEditor(mediaId)
        },
        [setEpisodeToAdd, selectMediaAndOpenEditor],
    )

    return {
        isModalOpen,
        setModalOpen,
        selectedMedia,
        setSelectedMedia,
        episodeToAdd,
        setEpisodeToAdd,
        selectMediaAndOpenEditor,
        selectEpisodeToAddAndOpenEditor,
    }
}
