import { toSearchable } from "@/core/browser/comparable-text"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"

/** Returns the episodes whose title or number contains the text. */
export function findEpisodes(episodes: AnimeEntryEpisode[], text: string): AnimeEntryEpisode[] {
    const wanted = toSearchable(text)
    return episodes.filter(({ displayTitle, episodeTitle, episodeNumber, aniDBEpisode }) =>
        [displayTitle, episodeTitle, episodeNumber, aniDBEpisode].some((each) =>
            toSearchable(String(each ?? "")).includes(wanted),
        ),
    )
}
