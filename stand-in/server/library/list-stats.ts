/*
 * Condenses a library's anime and manga into statistics in AniList's shape. Works without a list
 * entry are dropped first; the rest go through one shared summary that gives overall totals and a
 * breakdown per trait, such as status or genre. Each group of a breakdown is measured by the same
 * totals function as the whole list. Nothing is stored, so a new call reflects the current list
 * entries.
 */
import type { AnilistStats } from "@/core/records/anilist-stats"
import type { SampleAnime, SampleLibrary, SampleManga, SampleWork } from "./sample-library"

type Listed = SampleAnime | SampleManga

export function summariseLists({ anime, manga }: SampleLibrary): AnilistStats {
    const watched = anime.filter(({ listEntry }) => listEntry)
    const read = manga.filter(({ listEntry }) => listEntry)
    return {
        animeStats: {
            ...summarise(watched),
            studios: distribute(watched, (work) => [{ studio: (work as SampleAnime).studio }]),
            episodesWatched: sum(watched, progressOf),
        },
        mangaStats: { ...summarise(read), studios: [], chaptersRead: sum(read, progressOf) },
    }
}

function summarise(works: Listed[]) {
    return {
        ...totals(works),
        scores: distribute(works, ({ listEntry }) => (listEntry?.score ? [{ score: listEntry.score }] : [])),
        statuses: distribute(works, ({ listEntry }) => [{ status: listEntry?.status }]),
        formats: distribute(works, ({ media }) => [{ format: media.format }]),
        genres: distribute(works, ({ media }) => (media.genres ?? []).map((genre) => ({ genre }))),
        startYears: distribute(works, ({ listEntry }) => {
            const startYear = listEntry?.startedAt?.year
            return startYear ? [{ startYear }] : []
        }),
        releaseYears: distribute(works, ({ media }) => [{ releaseYear: media.startDate.year }]),
    }
}

/** Groups the media by trait, largest group first. */
function distribute<Trait extends object>(works: Listed[], traitsOf: (work: Listed) => Trait[]) {
    // Keyed by the trait's JSON text, because a Map compares objects by identity and would put
    // equal traits into separate groups. A work joins one bucket per trait, so genre counts can
    // add up to more than the number of works.
    const buckets = new Map<string, { trait: Trait; works: Listed[] }>()
    for (const work of works) {
        for (const trait of traitsOf(work)) {
            const key = JSON.stringify(trait)
            const bucket = buckets.get(key) ?? { trait, works: [] }
            buckets.set(key, bucket)
            bucket.works.push(work)
        }
    }
    return [...buckets.values()]
        .map((bucket) => ({ ...bucket.trait, ...totals(bucket.works) }))
        .sort((one, other) => other.count - one.count)
}

/**
 * A score of 0 means unscored and stays out of the mean: scores of 80, 0 and 90 give 170 / 2 = 85.
 * The `studio` property tells anime from manga, so progress counts either as episodes times
 * duration or as chapters, not both.
 */
function totals(works: Listed[]) {
    const scored = works.filter(({ listEntry }) => listEntry?.score)
    return {
        count: works.length,
        meanScore: scored.length
            ? Math.round(sum(scored, ({ listEntry }) => listEntry?.score ?? 0) / scored.length)
            : 0,
        minutesWatched: sum(works, (work) => ("studio" in work ? progressOf(work) * work.media.duration : 0)),
        chaptersRead: sum(works, (work) => ("studio" in work ? 0 : progressOf(work))),
    }
}

const progressOf = ({ listEntry }: SampleWork) => listEntry?.progress ?? 0

const sum = (works: Listed[], measure: (work: Listed) => number) =>
    works.reduce((total, work) => total + measure(work), 0)
