import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"

const { compare } = new Intl.Collator(undefined, { numeric: true })

/** Groups an anime's episodes by type. The entry's `episodes` are only those in the library. */
export function getLibraryEpisodeLists({ episodes, listData, nextEpisode }: AnimeEntry) {
    const ofType = (wanted: AnimeEntryEpisode["type"]) => episodes?.filter(({ type }) => type === wanted) ?? []
    const progress = listData?.progress ?? 0
    const mainEpisodes = ofType("main")
    return {
        mainEpisodes,
        specialEpisodes: ofType("special").sort((one, other) => compareTexts(one.displayTitle, other.displayTitle)),
        ncEpisodes: ofType("nc")
            .filter(({ localFile }) => localFile?.path)
            .sort((one, other) => compareTexts(one.localFile?.path, other.localFile?.path)),
        episodesToWatch: getEpisodesToWatch(mainEpisodes, progress, !!nextEpisode),
        hasInvalidEpisodes: episodes?.some(({ isInvalid }) => isInvalid) ?? false,
    }
}

export type LibraryEpisodeLists = ReturnType<typeof getLibraryEpisodeLists>

/**
 * Returns the unwatched episodes if there is a next episode to watch. Otherwise, returns all episodes, in reverse order
 * if the user has started the anime.
 */
function getEpisodesToWatch(mainEpisodes: AnimeEntryEpisode[], progress: number, hasNext: boolean) {
    if (hasNext) return mainEpisodes.filter(({ progressNumber }) => (progressNumber ?? 0) > progress)
    return progress > 0 ? mainEpisodes.toReversed() : mainEpisodes
}

function compareTexts(one: string | null | undefined, other: string | null | undefined): number {
    return compare(one ?? "", other ?? "")
}
