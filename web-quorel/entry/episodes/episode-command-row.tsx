import type { AnimeEntryEpisode } from "@/core/records/anime-entry"

/** An episode in the command palette. */
export function EpisodeCommandRow({ episode: { displayTitle, episodeTitle } }: { episode: AnimeEntryEpisode }) {
    return (
        <p className="truncate">
            {displayTitle} {episodeTitle && <span className="text-muted">- {episodeTitle}</span>}
        </p>
    )
}
