import type { MangaChapter } from "@/core/records/manga"
import type { MangaEntryDownloadedChapter } from "@/manga/downloads/entry-download-data"
import { isChapterAfter, isChapterBefore, parseDecimalChapterNumber } from "../chapter-numbers"
import type { MangaReaderChapter } from "../current-chapter"

export type ChapterDirection = "previous" | "next"

type Candidate = Pick<MangaReaderChapter, "chapterId" | "chapterNumber" | "provider">

interface ChapterSources {
    /** Chapters from a single provider, in reading order. */
    listed: MangaChapter[]
    /** Downloaded and queued chapters from any provider. */
    downloaded: MangaEntryDownloadedChapter[]
}

/**
 * Returns the chapter before or after the open one. If there are several versions of that chapter, prefers the open
 * chapter's language, and then downloaded or queued versions.
 */
export function findAdjacentChapter(
    which: ChapterDirection,
    open: MangaReaderChapter,
    { listed, downloaded }: ChapterSources,
): Candidate | undefined {
    const reading = listed.find(({ id }) => id === open.chapterId)
    const isBeyond = which === "next" ? isChapterAfter : isChapterBefore
    const isCandidate = ({ chapterId, chapterNumber }: Candidate) =>
        chapterId !== open.chapterId && isBeyond(chapterNumber, open.chapterNumber)
    const openNumber = parseDecimalChapterNumber(open.chapterNumber)
    const distance = ({ chapterNumber }: Candidate) => Math.abs(parseDecimalChapterNumber(chapterNumber) - openNumber)
    const nearest = (candidates: Candidate[]) =>
        candidates.toSorted((one, other) => distance(one) - distance(other)).at(0)

    const neighbour = reading && findNeighbour(which, reading, listed)
    const offered = nearest([
        ...listed.map(toCandidate).filter(isCandidate),
        ...(neighbour ? [toCandidate(neighbour)] : []),
    ])
    const local = nearest(downloaded.filter(isCandidate))
    if (!offered) return local
    const version = reading && hasNumber(offered) ? pickVersion(offered, reading, listed) : offered
    const isForeign = ({ chapterId }: Candidate) => {
        const language = listed.find(({ id }) => id === chapterId)?.language
        return !!language && language !== reading?.language
    }
    if (!local || (isForeign(local) && !isForeign(version))) return version
    return hasSameNumber(local, offered) || distance(local) < distance(offered) ? local : version
}

/**
 * Returns the adjacent chapter in the source's order, because chapters may have no number. Prefers the open chapter's
 * language.
 */
function findNeighbour(
    which: ChapterDirection,
    reading: MangaChapter,
    listed: MangaChapter[],
): MangaChapter | undefined {
    const index = listed.indexOf(reading)
    const beyond = which === "next" ? listed.slice(index + 1) : listed.slice(0, index).toReversed()
    const others = beyond.filter((chapter) => !isOtherVersion(chapter, reading))
    return others.find(({ language }) => language === reading.language) ?? others[0]
}

/**
 * Whether both are versions of the same chapter, such as translations or releases by different groups. Chapters without
 * a number count as versions if they have the same name, but differ in language or group.
 */
export function isOtherVersion(chapter: MangaChapter, reading: MangaChapter): boolean {
    const [one, other] = [toCandidate(chapter), toCandidate(reading)]
    if (hasNumber(one) || hasNumber(other)) return hasSameNumber(one, other)
    const isBySame = chapter.language === reading.language && chapter.scanlator === reading.scanlator
    return one.chapterNumber === other.chapterNumber && !isBySame
}

/** Returns the version of a chapter that best matches the open one, by language first and then by group. */
function pickVersion(chosen: Candidate, reading: MangaChapter, listed: MangaChapter[]): Candidate {
    const fitness = ({ language, scanlator }: MangaChapter) =>
        (language === reading.language ? 2 : 0) + (scanlator === reading.scanlator ? 1 : 0)
    const versions = listed.filter((chapter) => hasSameNumber(toCandidate(chapter), chosen))
    const [best] = versions.toSorted((one, other) => fitness(other) - fitness(one))
    return best ? toCandidate(best) : chosen
}

const toCandidate = ({ id, chapter, provider }: MangaChapter): Candidate => ({
    chapterId: id ?? "",
    chapterNumber: chapter ?? "",
    provider: provider ?? "",
})

const hasNumber = ({ chapterNumber }: Candidate) => /\d/.test(chapterNumber)

const hasSameNumber = (one: Candidate, other: Candidate) =>
    parseDecimalChapterNumber(one.chapterNumber) === parseDecimalChapterNumber(other.chapterNumber)
