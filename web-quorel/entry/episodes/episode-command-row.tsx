import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { TovCommandItem } from "@/core/state/tov-command-injectables"

/** An episode in the command palette. */
export function describeEpisodeRow({ displayTitle, episodeTitle, episodeNumber }: AnimeEntryEpisode) {
    return {
        value: [displayTitle, episodeTitle].filter(Boolean).join(" - "),
        number: String(episodeNumber),
        render: () => (
            <p className="truncate">
                {displayTitle} {episodeTitle && <span className="text-muted">- {episodeTitle}</span>}
            </p>
        ),
    } satisfies Partial<TovCommandItem>
}
