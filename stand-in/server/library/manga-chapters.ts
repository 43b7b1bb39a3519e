import type { MangaChapter } from "@/core/records/manga"
import { writeEpisodes } from "./episode-titles"
import type { SampleExtension } from "./published-extensions"
import { Random, seedOf } from "./random"
import type { SampleManga } from "./sample-library"

export type SampleChapter = MangaChapter & { id: string; chapter: string; language: string; scanlator: string }

const GROUPS = ["Kumo Scans", "Late Ferry", "Paper Crane", "Second Umbrella"]
const TRANSLATIONS = ["en", "es", "fr", "pt"]
/** An extra chapter after chapter 12 has the number 12.5. */
const EXTRA = 0.5
/** Number of the prologue before chapter 1. Providers report its name instead of this number. */
const PROLOGUE = 0.5

/** Returns the number of the latest published chapter, also for ongoing manga. */
export function latestChapter({ media, listEntry }: SampleManga): number {
    return media.chapters ?? (listEntry?.progress || 24) + new Random(media.id * 5).integer(0, 9)
}

/** Returns the provider's ID of a manga, which consists of its title and its media ID. */
export function providerIdOf({ media }: SampleManga): string {
    const title = (media.title.english ?? media.title.romaji).normalize("NFKD").toLowerCase()
    return `${title.replace(/[\u0300-\u036f’']/g, "").replace(/[^a-z0-9]+/g, "-")}-${media.id}`
}

export const mediaIdOf = (providerId: string) => Number(/\d+$/.exec(providerId)?.[0])

/** Returns the media ID and the chapter number that a chapter's ID contains. */
export function readChapterId(chapterId: string) {
    const [providerId = "", ...rest] = chapterId.split("/")
    return { mediaId: mediaIdOf(providerId), number: rest.at(-1) ?? "" }
}

/** False if the provider lists the manga under another title, so that the server only finds it after a manual match. */
export function isFoundBy({ id }: SampleExtension, { media }: SampleManga): boolean {
    return new Random(seedOf(`${id} ${media.id}`)).chance(id === "local-manga" ? 0.1 : 0.88)
}

const hasPrologue = ({ media }: SampleManga) => media.id % 4 === 1

/**
 * Returns the provider's chapters, first to last. The provider's settings determine whether there are several languages
 * and groups.
 */
export function chaptersAt(provider: SampleExtension, manga: SampleManga, latest: number): SampleChapter[] {
    const { supportsMultiLanguage, supportsMultiScanlator } = provider.settings ?? {}
    const random = new Random(seedOf(`${provider.id} chapters ${manga.media.id}`))
    const languages = supportsMultiLanguage ? TRANSLATIONS : [provider.lang === "ja" ? "ja" : "en"]
    const groups = supportsMultiScanlator ? random.shuffled(GROUPS).slice(0, 2) : [""]
    const numbers = Array.from({ length: latest }, (_, index) => index + 1).flatMap((number) =>
        random.chance(0.03) ? [number, number + EXTRA] : [number],
    )
    if (hasPrologue(manga)) numbers.unshift(PROLOGUE)
    const titles = writeEpisodes(latest, random)
    // The first language has all chapters; the others may have fewer.
    const ends = languages.map((_, index) => Math.ceil(latest * (index ? random.between(0.3, 0.9) : 1)))
    return numbers.flatMap((number) =>
        languages.flatMap((language, index) => {
            if (number > (ends[index] ?? 0)) return []
            const scanlators = random.chance(0.2) ? groups : [groups[Math.floor(number / 20) % groups.length] ?? ""]
            return scanlators.map((scanlator) => ({
                id: [providerIdOf(manga), language, groups.indexOf(scanlator), number].join("/"),
                chapter: number === PROLOGUE ? "Prologue" : String(number),
                title: number === PROLOGUE ? "Prologue" : `Chapter ${number}: ${titles[Math.floor(number) - 1]?.title}`,
                provider: provider.id,
                scanlator,
                language,
            }))
        }),
    )
}
