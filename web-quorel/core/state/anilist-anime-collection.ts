import { atom, useAtomValue } from "jotai"
import type { AnimeMedia } from "../records/anime-media"
import type { EntryListData } from "../records/list-entry"
import { atomPerMedia } from "./atom-per-media"

/** The media of the user's AniList anime lists; a media in two lists is there twice. Absent until first loaded. */
export const anilistAnimeMediaListAtom = atom<AnimeMedia[] | undefined>(undefined)

/** The user's list entries of anime. Absent until first loaded: then nobody knows what is on no list. */
export const anilistListDataByMediaIdAtom = atom<{ [mediaId: string]: EntryListData } | undefined>(undefined)

const anilistListDataAtom = atomPerMedia((get, mediaId) => get(anilistListDataByMediaIdAtom)?.[mediaId])

const noListDataAtom = atom<EntryListData | undefined>(undefined)

export function useAnilistAnimeMediaList(): AnimeMedia[] | undefined {
    return useAtomValue(anilistAnimeMediaListAtom)
}

/** The user's list entry of an anime. A card that doesn't show it is not drawn again when it changes. */
export function useAnilistListData(mediaId: number | null | undefined, enabled = true): EntryListData | undefined {
    return useAtomValue(enabled && mediaId ? anilistListDataAtom(mediaId) : noListDataAtom)
}
