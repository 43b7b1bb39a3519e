import type { ChapterContainer } from "@/core/records/manga"
import { readChapterId } from "../library/manga-chapters"
import type { Operations } from "../operation"
import { type ServerState, sampleLibrary } from "../server-state"
import { type ChapterReference, chapterDownloads, isSameChapter, startQueue, stopQueue } from "./chapter-queue"

interface DownloadMangaChaptersRequest {
    mediaId: number
    provider: string
    chapterIds: string[]
    startNow: boolean
}

function groupByProvider<Reference extends ChapterReference>(chapters: Reference[]) {
    const groups: { [provider: string]: Reference[] } = {}
    for (const chapter of chapters) {
        groups[chapter.provider] ??= []
        groups[chapter.provider]?.push(chapter)
    }
    return groups
}

const ofMedia = (mediaId: number) => (chapter: ChapterReference) => chapter.mediaId === mediaId

function listDownloads(state: ServerState) {
    const { done } = state.get(chapterDownloads)
    return [...new Set(done.map(({ mediaId }) => mediaId))].map((mediaId) => ({
        mediaId,
        media: state.get(sampleLibrary).manga.find(({ media, listEntry }) => listEntry && media.id === mediaId)?.media,
        downloadData: groupByProvider(done.filter(ofMedia(mediaId))),
    }))
}

export const mangaDownloadOperations: Operations<"MANGA_DOWNLOAD"> = {
    DownloadMangaChapters(call, { mediaId, provider, chapterIds, startNow }: DownloadMangaChaptersRequest) {
        const { done, queue } = call.state.get(chapterDownloads)
        for (const chapterId of chapterIds) {
            const chapter = { mediaId, provider, chapterId, chapterNumber: readChapterId(chapterId).number }
            if ([...done, ...queue].some(isSameChapter(chapter))) continue
            queue.push({ ...chapter, status: "not_started" })
        }
        if (startNow) startQueue(call)
    },
    GetMangaDownloadData({ state }, { mediaId }: { mediaId: number }) {
        const { done, queue } = state.get(chapterDownloads)
        return {
            downloaded: groupByProvider(done.filter(ofMedia(mediaId))),
            queued: groupByProvider(queue.filter(ofMedia(mediaId))),
        }
    },
    GetMangaDownloadQueue: ({ state }) => state.get(chapterDownloads).queue,
    StartMangaDownloadQueue: startQueue,
    StopMangaDownloadQueue: stopQueue,
    ClearAllChapterDownloadQueue(call) {
        call.state.get(chapterDownloads).queue = []
        stopQueue(call)
    },
    ResetErroredChapterDownloadQueue({ state }) {
        for (const chapter of state.get(chapterDownloads).queue) {
            if (chapter.status === "errored") chapter.status = "not_started"
        }
    },
    DeleteMangaDownloadedChapters({ state }, { downloadIds }: { downloadIds: ChapterReference[] }) {
        const downloads = state.get(chapterDownloads)
        downloads.done = downloads.done.filter((chapter) => !downloadIds.some(isSameChapter(chapter)))
    },
    GetMangaDownloadsList: ({ state }) => listDownloads(state),
}

export const downloadedMangaOperations: Operations<"MANGA"> = {
    GetMangaEntryDownloadedChapters({ state, params }): ChapterContainer[] {
        const mediaId = Number(params.id)
        const groups = groupByProvider(state.get(chapterDownloads).done.filter(ofMedia(mediaId)))
        return Object.entries(groups).map(([provider, downloaded]) => ({
            mediaId,
            provider,
            chapters: downloaded
                .map(({ chapterId, chapterNumber }) => ({
                    id: chapterId,
                    chapter: chapterNumber,
                    title: `Chapter ${chapterNumber}`,
                    provider,
                }))
                .sort((one, other) => Number(one.chapter) - Number(other.chapter)),
        }))
    },
}
