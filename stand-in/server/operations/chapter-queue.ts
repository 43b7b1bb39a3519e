/*
 * Simulates the download of manga chapters with a timer instead of real transfers. The state holds
 * the finished chapters, the queue and the timer of the chapter in progress. `startQueue` picks a
 * waiting chapter and sets the timer, `finish` moves that chapter to the finished ones and calls
 * `startQueue` again, until no chapter is waiting. The timer doubles as the sign that the queue is
 * busy, so it has to be cleared whenever a download ends or is stopped.
 */
import { isInProgress } from "../library/list-entries"
import { chaptersAt, latestChapter } from "../library/manga-chapters"
import { publishedExtensions, type SampleExtension } from "../library/published-extensions"
import type { Call } from "../operation"
import { type ServerState, sampleLibrary } from "../server-state"

export interface ChapterReference {
    mediaId: number
    provider: string
    chapterId: string
    chapterNumber: string
}

export interface QueuedChapter extends ChapterReference {
    status: "not_started" | "downloading" | "errored"
}

const TIME_PER_CHAPTER = 2500
const PROVIDER = "paper-harbour"

/**
 * Initially, a few chapters of some manga that the user is reading have been downloaded. The next chapters are queued,
 * and one of these downloads has failed.
 */
export function chapterDownloads(state: ServerState) {
    const provider = publishedExtensions.find(({ id }) => id === PROVIDER) as SampleExtension
    const read = state.get(sampleLibrary).manga.filter(isInProgress).slice(0, 3)
    const done: ChapterReference[] = []
    const queue: QueuedChapter[] = []
    for (const manga of read) {
        // Keeps English chapters after the user's progress. With progress 10 and chapters 11 to 16
        // listed in this order, 11 to 13 count as downloaded, 14 and 15 are queued, and 16 is in
        // neither list.
        const next = chaptersAt(provider, manga, latestChapter(manga))
            .filter(({ language, chapter }) => language === "en" && Number(chapter) > Number(manga.listEntry?.progress))
            .map(({ id, chapter }) => ({
                mediaId: manga.media.id,
                provider: PROVIDER,
                chapterId: id,
                chapterNumber: chapter,
            }))
        done.push(...next.slice(0, 3))
        queue.push(...next.slice(3, 5).map((each) => ({ ...each, status: "not_started" }) as const))
    }
    // `startQueue` picks only chapters that are "not_started", so the failed one stays in the
    // queue without blocking those behind it.
    if (queue[0]) queue[0].status = "errored"
    return { done, queue, timer: undefined as NodeJS.Timeout | undefined }
}

/**
 * Compares the three IDs that identify a chapter and ignores its number. Takes one chapter first,
 * so that the result can serve as a predicate for array methods.
 */
export const isSameChapter =
    (one: Omit<ChapterReference, "chapterNumber">) => (other: Omit<ChapterReference, "chapterNumber">) =>
        one.mediaId === other.mediaId && one.provider === other.provider && one.chapterId === other.chapterId

/** Downloads the queued chapters one after the other. */
export function startQueue(call: Call) {
    const downloads = call.state.get(chapterDownloads)
    // A set timer means that a chapter is in progress. Returning here keeps downloads to one at a
    // time, however often this is called.
    if (downloads.timer) return
    const next = downloads.queue.find(({ status }) => status === "not_started")
    if (next) {
        next.status = "downloading"
        // `unref` lets the process exit even if a download is still pending.
        downloads.timer = setTimeout(finish, TIME_PER_CHAPTER, call, next).unref()
    }
}

function finish(call: Call, chapter: QueuedChapter) {
    const downloads = call.state.get(chapterDownloads)
    const { status, ...reference } = chapter
    // Has to happen before `startQueue` is called below, which would otherwise take the queue for
    // busy and return.
    downloads.timer = undefined
    downloads.queue = downloads.queue.filter((each) => each !== chapter)
    downloads.done.push(reference)
    call.push("refreshed-manga-download-data", null)
    // The next chapter is marked as downloading before clients hear of the queue's change, so a
    // client that reads the queue in response sees the new status.
    startQueue(call)
    call.push("chapter-download-queue-updated", null)
}

/** Stops the queue. The chapter that is being downloaded will start from the beginning next time. */
export function stopQueue({ state }: Call) {
    const downloads = state.get(chapterDownloads)
    clearTimeout(downloads.timer)
    downloads.timer = undefined
    for (const chapter of downloads.queue) if (chapter.status === "downloading") chapter.status = "not_started"
}
