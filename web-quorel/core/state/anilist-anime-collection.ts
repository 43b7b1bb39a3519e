import { atom, useAtomValue } from "jotai"
import type { AnimeMedia } from "../records/anime-media"
import type { EntryListData } from "../records/list-entry"
import { atomPerMedia } from "./atom-per-media"

/** Anime on the user's lists. An anime on two lists is included twice. Undefined until first loaded. */
export const anilistAnimeMediaListAtom = atom<AnimeMedia[] | undefined>(undefined)

/**
 * The user's anime list entries by media ID. Undefined until first loaded, because an empty record would mean that no
 * anime is on a list.
 */
export const anilistListDataByMediaIdAtom = atom<{ [mediaId: string]: EntryListData } | undefined>(undefined)

const anilistListDataAtom = atomPerMedia((get, mediaId) => get(anilistListDataByMediaIdAtom)?.[mediaId])

const noListDataAtom = atom<EntryListData | undefined>(undefined)

export function useAnilistAnimeMediaList(): AnimeMedia[] | undefined {
    return useAtomValue(anilistAnimeMediaListAtom)
}

/**
 * Returns the user's list entry for an anime. Pass false as `enabled` in a component that doesn't show the entry, so
 * that changes don't re-render it.
 */
export function useAnilistListData(mediaId: number | null | undefined, enabled = true): EntryListData | undefined {
    return useAtomValue(enabled && mediaId ? anilistListDataAtom(mediaId) : noListDataAtom)
}
