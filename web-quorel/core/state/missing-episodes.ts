import { atom, useAtomValue } from "jotai"
import type { AnimeEntryEpisode } from "../records/anime-entry"
import { atomPerMedia } from "./atom-per-media"

/** Episodes that have aired and are not in the user's library. */
export const missingEpisodesAtom = atom<AnimeEntryEpisode[]>([])

export const missingEpisodeCountAtom = atom((get) => get(missingEpisodesAtom).length)

const mediaWithMissingEpisodesAtom = atom(
    (get) => new Set(get(missingEpisodesAtom).map((episode) => episode.baseAnime?.id)),
)

export const hasMissingEpisodesAtom = atomPerMedia((get, mediaId) => get(mediaWithMissingEpisodesAtom).has(mediaId))

const nothingMissingAtom = atom(false)

export function useMissingEpisodeCount(): number {
    return useAtomValue(missingEpisodeCountAtom)
}

/** Whether episodes of the anime are missing. A card that doesn't show it is not drawn again when it changes. */
export function useHasMissingEpisodes(mediaId: number | null | undefined, enabled = true): boolean {
    return useAtomValue(enabled && mediaId ? hasMissingEpisodesAtom(mediaId) : nothingMissingAtom)
}

/** What the server reports as missing, without adult anime unless the user wants to see them. */
export function visibleMissingEpisodes(
    episodes: AnimeEntryEpisode[] | null | undefined,
    enableAdultContent: boolean | null | undefined,
): AnimeEntryEpisode[] {
    return (episodes ?? []).filter((episode) => enableAdultContent || !episode.baseAnime?.isAdult)
}
