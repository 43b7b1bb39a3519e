import { atom } from "jotai"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"

export interface LibraryHeaderImage {
    bannerImage?: string
    /** The banner, or what there is in its place. */
    episodeImage?: string
}

/** The picture behind the library. */
export const libraryHeaderImageAtom = atom<LibraryHeaderImage>({})

/** The episode to which that picture belongs. */
export const libraryHeaderEpisodeAtom = atom<AnimeEntryEpisode | undefined>(undefined)

export function getLibraryHeaderImage(anime: AnimeMedia | null | undefined): LibraryHeaderImage {
    const bannerImage = anime?.bannerImage || undefined
    return { bannerImage, episodeImage: bannerImage ?? (anime?.coverImage?.extraLarge || undefined) }
}
