import { ILLUSTRATED_ANIME, type IllustratedAnime } from "./illustrated-anime"
import { catalogueNumber } from "./media-identity"
import { Random } from "./random"
import { SPECIAL_ANIME } from "./special-anime"
import { dealTitles, type Title } from "./titles"

/** Text that a sequel, movie or special adds to the franchise's English, romaji and native titles. */
export interface Part {
    english: string
    romaji: string
    native: string
    format?: "MOVIE" | "SPECIAL"
}

/** An anime or manga before its records are created. Contains everything needed to draw its pictures. */
export interface CatalogueWork {
    kind: "anime" | "manga"
    id: number
    title: Title
    part?: Part
    illustrated?: IllustratedAnime
    /**
     * ID of the custom source that provides the media. Undefined for media from AniList, and for
     * `SPECIAL_ANIME.ofCustomSource`.
     */
    source?: string
    /** All anime and manga of the same franchise. Sequels come after the first part. */
    franchise: CatalogueWork[]
}

const SEQUELS: Part[] = [
    { english: " 2nd Season", romaji: " 2nd Season", native: " 第2期" },
    { english: " 3rd Season", romaji: " 3rd Season", native: " 第3期" },
    { english: " Final Season", romaji: " Final Season", native: " 最終章" },
]
const SECOND_HALF: Part = { english: " Part 2", romaji: " Part 2", native: " 後編" }
const EXTRAS: Part[] = [
    { english: ": The Movie", romaji: " Movie", native: " 劇場版", format: "MOVIE" },
    { english: ": The Long Way Home", romaji: ": Tōi Kaerimichi", native: " 遠い帰り道", format: "MOVIE" },
    { english: ": Summer Holidays", romaji: ": Natsuyasumi", native: " 夏休み", format: "SPECIAL" },
    {
        english: ": Episode of the Lost Umbrella",
        romaji: ": Wasuregasa no Maki",
        native: " 忘れ傘の巻",
        format: "SPECIAL",
    },
]

const TITLE_WITH_SIGNS: Title = {
    english: "Fox & Badger: Case #7",
    romaji: "Kitsune & Anaguma: Jiken #7",
    phrases: ["狐&穴熊", "事件#7"],
    motif: "fox",
    kind: "comedy",
}

const LARGEST = { anime: 5000, manga: 1500 }
const FIRST_ID = { anime: 1001, manga: 30001 }

let catalogue: Record<"anime" | "manga", CatalogueWork[]> | undefined

/**
 * Returns all media that a library can contain. Smaller libraries contain only the first ones, so an ID means the same
 * anime or manga in every library.
 */
export function catalogueWorks() {
    catalogue ??= fillCatalogue()
    return catalogue
}

export function findCatalogueWork(kind: "anime" | "manga", mediaId: number): CatalogueWork | undefined {
    return catalogueWorks()[kind][catalogueNumber(mediaId) - FIRST_ID[kind]]
}

function fillCatalogue() {
    const random = new Random(20260)
    const works: Record<"anime" | "manga", CatalogueWork[]> = { anime: [], manga: [] }
    function add(kind: "anime" | "manga", work: Omit<CatalogueWork, "kind" | "id">) {
        if (works[kind].length === LARGEST[kind]) return
        const id = FIRST_ID[kind] + works[kind].length
        const added = { kind, id, ...work, ...(id === SPECIAL_ANIME.withSigns && { title: TITLE_WITH_SIGNS }) }
        works[kind].push(added)
        work.franchise.push(added)
    }

    for (const illustrated of ILLUSTRATED_ANIME) add("anime", { title: illustrated.title, illustrated, franchise: [] })
    const sequels: { after: number; work: Omit<CatalogueWork, "kind" | "id"> }[] = []
    for (const title of dealTitles(random)) {
        const franchise: CatalogueWork[] = []
        const origin = random.next()
        if (origin < 0.46) add("manga", { title, franchise })
        if (origin > 0.22) {
            add("anime", { title, franchise })
            for (const [index, part] of partsOf(random).entries()) {
                sequels.push({ after: works.anime.length + 40 * (index + 1), work: { title, part, franchise } })
            }
        }
        // Insert sequels well after their first part, so that media next to each other look different.
        const due = sequels.findIndex(({ after }) => after < works.anime.length)
        for (const { work } of due < 0 ? [] : sequels.splice(due, 1)) add("anime", work)
    }
    for (const { work } of sequels) add("anime", work)
    return works
}

function partsOf(random: Random): Part[] {
    const parts: Part[] = []
    if (random.chance(0.24))
        parts.push(...(random.chance(0.3) ? [SECOND_HALF] : SEQUELS.slice(0, random.integer(1, 3))))
    if (random.chance(0.12)) parts.push(random.pick(EXTRAS))
    return parts
}
