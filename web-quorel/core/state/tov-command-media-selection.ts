import { atom, useAtomValue, useSetAtom } from "jotai"
import { useCallback } from "react"
import type { AnimeMedia } from "../records/anime-media"
import type { MangaMedia } from "../records/manga"

/** What a screen asks the user to pick in the command palette's search, in place of opening it. */
export const mediaSelectionRequestAtom = atom<"anime" | "manga" | null>(null)
export const selectedAnimeAtom = atom<AnimeMedia | null>(null)
export const selectedMangaAtom = atom<MangaMedia | null>(null)

/** Ends the request, whether something was picked or not. */
const acknowledgeMediaSelectionAtom = atom(null, (_get, set) => {
    set(mediaSelectionRequestAtom, null)
    set(selectedAnimeAtom, null)
    set(selectedMangaAtom, null)
})

/** Ends a request that nothing was picked for. What was picked waits for its requester. */
export const withdrawMediaRequestAtom = atom(null, (get, set) => {
    if (!get(selectedAnimeAtom) && !get(selectedMangaAtom)) set(mediaSelectionRequestAtom, null)
})

/**
 * A requester calls `searchAndSelectMedia`, opens the palette on "/search ", and watches its selected value: once that
 * is set, it takes it, acknowledges it and closes the palette.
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
