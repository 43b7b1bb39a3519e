import type { MangaChapter } from "@/core/records/manga"
import type { MangaEntryDownloadedChapter } from "@/manga/downloads/entry-download-data"
import { isChapterAfter, isChapterBefore, parseDecimalChapterNumber } from "../chapter-numbers"
import type { MangaReaderChapter } from "../current-chapter"

export type ChapterDirection = "previous" | "next"

type Candidate = Pick<MangaReaderChapter, "chapterId" | "chapterNumber" | "provider">

interface ChapterSources {
    /** What the source lists, from the first to the last. */
    listed: MangaChapter[]
    downloaded: MangaEntryDownloadedChapter[]
}

/** The chapter before or after the open one. One that the server has downloaded wins over an equal one of the source. */
export function findAdjacentChapter(
    which: ChapterDirection,
    open: MangaReaderChapter,
    { listed, downloaded }: ChapterSources,
): Candidate | undefined {
    const isBeyond = which === "next" ? isChapterAfter : isChapterBefore
    const isCandidate = ({ chapterId, chapterNumber }: Candidate) =>
        chapterId !== open.chapterId && isBeyond(chapterNumber, open.chapterNumber)
    const openNumber = parseDecimalChapterNumber(open.chapterNumber)
    const distance = ({ chapterNumber }: Candidate) => Math.abs(parseDecimalChapterNumber(chapterNumber) - openNumber)
    const nearest = (candidates: Candidate[]) =>
        candidates.toSorted((one, other) => distance(one) - distance(other)).at(0)

    const chapters = listed.map(toCandidate)
    const offered = nearest([...chapters.filter(isCandidate), ...listNeighbour(which, open, chapters)])
    const local = nearest(downloaded.filter(isCandidate))
    if (!offered) return local
    if (local && (hasSameNumber(local, offered) || distance(local) < distance(offered))) return local
    return hasNumber(offered) ? pickVersion(offered, open, listed) : offered
}

/** The source's order decides where chapters have no numbers. Another version of the open chapter is no neighbour. */
function listNeighbour(which: ChapterDirection, open: MangaReaderChapter, chapters: Candidate[]): Candidate[] {
    const index = chapters.findIndex(({ chapterId }) => chapterId === open.chapterId)
    const neighbour = index < 0 ? undefined : chapters[which === "next" ? index + 1 : index - 1]
    if (!neighbour || (hasSameNumber(neighbour, open) && (hasNumber(neighbour) || hasNumber(open)))) return []
    return [neighbour]
}

/** Of the versions of a chapter: in the open one's language, and by the same group. */
function pickVersion(chosen: Candidate, open: MangaReaderChapter, listed: MangaChapter[]): Candidate {
    const reading = listed.find(({ id }) => id === open.chapterId)
    if (!reading) return chosen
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
