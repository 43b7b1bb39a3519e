import { atom, useAtomValue, useSetAtom } from "jotai"
import { useCallback } from "react"
import type { AnimeMedia } from "../records/anime-media"
import type { MangaMedia } from "../records/manga"

/**
 * The type of media that a screen lets the user select in the command palette's search. While set, search results are
 * passed to that screen instead of opened.
 */
export const mediaSelectionRequestAtom = atom<"anime" | "manga" | null>(null)
export const selectedAnimeAtom = atom<AnimeMedia | null>(null)
export const selectedMangaAtom = atom<MangaMedia | null>(null)

/** Ends the request, whether or not the user has selected anything. */
const acknowledgeMediaSelectionAtom = atom(null, (_get, set) => {
    set(mediaSelectionRequestAtom, null)
    set(selectedAnimeAtom, null)
    set(selectedMangaAtom, null)
})

/**
 * Ends the request if the user hasn't selected anything. Otherwise the screen that made the request still has to read
 * the selection.
 */
export const cancelMediaSelectionAtom = atom(null, (get, set) => {
    if (!get(selectedAnimeAtom) && !get(selectedMangaAtom)) set(mediaSelectionRequestAtom, null)
})

/**
 * Lets the user select an anime or manga for a screen in the command palette's search. Call `searchAndSelectMedia`,
 * open the palette with the input "/search ", and wait until `selectedAnime` or `selectedManga` is set. Then call
 * `onAcknowledgeSelection` and close the palette.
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
