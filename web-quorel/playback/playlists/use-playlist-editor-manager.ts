import { atom, useAtom } from "jotai"
import { startTransition, useCallback } from "react"

export const playlistsModalOpenAtom = atom(false)
const selectedMediaAtom = atom<number | null>(null)
const episodeToAddAtom = atom<string | null>(null)

/** Returns what the playlists drawer and its editor show, with functions that open them for an anime or an episode. */
export function usePlaylistEditorManager() {
    const [isModalOpen, setModalOpen] = useAtom(playlistsModalOpenAtom)
    const [selectedMedia, setSelectedMedia] = useAtom(selectedMediaAtom)
    /** The `aniDBEpisode` of the episode that the editor will add. */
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
