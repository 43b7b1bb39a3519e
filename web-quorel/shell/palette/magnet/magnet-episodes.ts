import { toComparable } from "@/core/browser/comparable-text"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { withApostrophes } from "@/ui/media/media-text"

/** Returns the episodes whose title or number contains the text. */
export function findEpisodes(episodes: AnimeEntryEpisode[], text: string): AnimeEntryEpisode[] {
    const wanted = toComparable(withApostrophes(text))
    return episodes.filter(({ displayTitle, episodeTitle, episodeNumber, aniDBEpisode }) =>
        [displayTitle, episodeTitle, episodeNumber, aniDBEpisode].some((each) =>
            toComparable(withApostrophes(String(each ?? ""))).includes(wanted),
        ),
    )
}
