import type { AnimeEntryEpisode } from "@/core/records/anime-entry"

/** The episodes whose title or number contains the text. */
export function findEpisodes(episodes: AnimeEntryEpisode[], text: string): AnimeEntryEpisode[] {
    const wanted = text.toLowerCase()
    return episodes.filter(({ displayTitle, episodeTitle, episodeNumber, aniDBEpisode }) =>
        [displayTitle, episodeTitle, episodeNumber, aniDBEpisode].some((each) =>
            String(each ?? "")
                .toLowerCase()
                .includes(wanted),
        ),
    )
}
