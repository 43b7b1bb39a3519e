import { type CatalogueWork, catalogueWorks } from "./catalogue"
import { makeAnime, makeManga, type SampleAnime, type SampleLibrary, withoutUser } from "./sample-library"

/**
 * Range of the catalog that a custom source provides. A normal library ends before it, so that it doesn't contain the
 * same media twice.
 */
type Range = [from: number, to: number]

const SOURCES: { [extensionId: string]: { anime?: Range; manga?: Range; accepts?: (anime: SampleAnime) => boolean } } =
    {
        "attic-shelf": { anime: [3000, 3240], manga: [1000, 1110] },
        "short-films": { anime: [3300, 3650], accepts: ({ media }) => media.format !== "TV" },
        "market-day": { manga: [1150, 1330] },
    }

/** Returns the media from extensions' custom sources. None of them is in the user's lists. */
export function createCustomWorks(today = new Date()): SampleLibrary {
    const { anime, manga } = catalogueWorks()
    const take = (works: CatalogueWork[], source: string, range: Range = [0, 0]) =>
        works.slice(...range).map((work) => ({ ...work, source }))
    const sources = Object.entries(SOURCES)
    return withoutUser({
        anime: sources.flatMap(([source, { anime: range, accepts = () => true }]) =>
            take(anime, source, range)
                .map((work) => makeAnime(work, [], today))
                .filter(accepts),
        ),
        manga: sources.flatMap(([source, { manga: range }]) =>
            take(manga, source, range).map((work) => makeManga(work, [], today)),
        ),
    })
}
