import { atom, useAtomValue } from "jotai"
import type { AnimeEntryEpisode } from "../records/anime-entry"
import { atomPerMedia } from "./atom-per-media"

/** Aired episodes that are missing from the user's library, except those of silenced anime and hidden adult anime. */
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

/**
 * Whether the anime has missing episodes. Pass false as `enabled` in a component that doesn't show this, so that
 * changes don't re-render it.
 */
export function useHasMissingEpisodes(mediaId: number | null | undefined, enabled = true): boolean {
    return useAtomValue(enabled && mediaId ? hasMissingEpisodesAtom(mediaId) : nothingMissingAtom)
}

/**
 * Returns the missing episodes that the server reports, without adult anime unless the user has enabled adult content.
 */
export function visibleMissingEpisodes(
    episodes: AnimeEntryEpisode[] | null | undefined,
    enableAdultContent: boolean | null | undefined,
): AnimeEntryEpisode[] {
    return (episodes ?? []).filter((episode) => enableAdultContent || !episode.baseAnime?.isAdult)
}
