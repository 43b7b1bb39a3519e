import { atom, useAtomValue, useSetAtom } from "jotai"
import { useCallback } from "react"
import type { AnimeMedia } from "../records/anime-media"
import type { MangaMedia } from "../records/manga"

/**
 * The type of media that a screen asks the user to select in the command palette's search. While set, selected search
 * results are passed to that screen instead of being opened.
 */
export const mediaSelectionRequestAtom = atom<"anime" | "manga" | null>(null)
export const selectedAnimeAtom = atom<AnimeMedia | null>(null)
export const selectedMangaAtom = atom<MangaMedia | null>(null)

const acknowledgeMediaSelectionAtom = atom(null, (_get, set) => {
    set(mediaSelectionRequestAtom, null)
    set(selectedAnimeAtom, null)
    set(selectedMangaAtom, null)
})

/** Ends the selection request, unless the user has selected something that the requesting screen still has to read. */
export const cancelMediaSelectionAtom = atom(null, (get, set) => {
    if (!get(selectedAnimeAtom) && !get(selectedMangaAtom)) set(mediaSelectionRequestAtom, null)
})

/**
 * Lets a screen ask the user for an anime or manga in the command palette's search. Call `searchAndSelectMedia`, open
 * the palette with the input "/search " or "/search manga ", and wait until `selectedAnime` or `selectedManga` is set.
 * Then call `onAcknowledgeSelection` and close the palette.
 */
export function useTovCommandMediaSelection() {
    const acknowledge = useSetAtom(acknowledgeMediaSelectionAtom)
    return {
        searchAndSelectMedia: useSetAtom(mediaSelectionRequestAtom),
        selectedAnime: useAtomValue(selectedAnimeAtom),
        selectedManga: useAtomValue(selectedMangaAtom),
        onAcknowledgeSelection: useCallback(() => acknowledge(), [acknowledge]),
    }
}
