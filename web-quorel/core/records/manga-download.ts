import type { MangaMedia } from "./manga"
import type { OpenUnion, Received } from "./received"

/** A chapter in the server's download queue. */
export type MangaDownloadQueueItem = Received<{
    mediaId: number
    provider: string
    /** ID assigned by the provider. */
    chapterId: string
    /** Chapter number as a string, such as "12.5". */
    chapterNumber: string
    status: OpenUnion<"not_started" | "downloading" | "errored">
}>

/** A manga with chapters that the server has downloaded. */
export type MangaDownloadListItem = Received<{
    mediaId: number
    /** Absent if the manga isn't in any of the user's lists. */
    media: MangaMedia
    downloadData: { [provider: string]: Received<{ chapterId: string; chapterNumber: string }>[] | null }
}>

/** Chapters from one provider. */
type ChapterReferences = Received<{ chapterId: string; chapterNumber: string }>[]

/** A manga's downloaded and queued chapters by provider. */
export type MangaDownloadData = Received<{
    downloaded: { [provider: string]: ChapterReferences | null }
    queued: { [provider: string]: ChapterReferences | null }
}>

export interface DownloadMangaChaptersRequest {
    mediaId: number
    provider: string
    chapterIds: string[]
    startNow: boolean
}

export interface DeleteMangaDownloadedChaptersRequest {
    downloadIds: { mediaId: number; provider: string; chapterId: string; chapterNumber: string }[]
}
