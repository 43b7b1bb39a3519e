import { atom } from "jotai"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"

export interface LibraryHeaderImage {
    bannerImage?: string
    /** The banner, or the cover if the anime has no banner. */
    episodeImage?: string
}

/** The library's background image. */
export const libraryHeaderImageAtom = atom<LibraryHeaderImage>({})

/** An episode of the anime in the background image. */
export const libraryHeaderEpisodeAtom = atom<AnimeEntryEpisode | undefined>(undefined)

export function getLibraryHeaderImage(anime: AnimeMedia | null | undefined): LibraryHeaderImage {
    const bannerImage = anime?.bannerImage || undefined
    return { bannerImage, episodeImage: bannerImage ?? (anime?.coverImage?.extraLarge || undefined) }
}
