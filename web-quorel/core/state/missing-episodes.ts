import { atom } from "jotai"
import type { AnimeEntryEpisode } from "../records/anime-entry"
import { atomPerMedia } from "./atom-per-media"

/** Episodes that have aired and are not in the user's library. */
export const missingEpisodesAtom = atom<AnimeEntryEpisode[]>([])

export const missingEpisodeCountAtom = atom((get) => get(missingEpisodesAtom).length)

const mediaWithMissingEpisodesAtom = atom(
    (get) => new Set(get(missingEpisodesAtom).map((episode) => episode.baseAnime?.id)),
)

export const hasMissingEpisodesAtom = atomPerMedia((get, mediaId) => get(mediaWithMissingEpisodesAtom).has(mediaId))

/** What the server reports as missing, without adult anime unless the user wants to see them. */
export function visibleMissingEpisodes(
    episodes: AnimeEntryEpisode[] | null | undefined,
    enableAdultContent: boolean | null | undefined,
): AnimeEntryEpisode[] {
    return (episodes ?? []).filter((episode) => enableAdultContent || !episode.baseAnime?.isAdult)
}
