import type { MangaMedia } from "./manga"
import type { OrOther, Received } from "./received"

/** A chapter that the server is to download. */
export type MangaDownloadQueueItem = Received<{
    mediaId: number
    provider: string
    /** The provider's id. */
    chapterId: string
    /** The number as text, such as "12.5". */
    chapterNumber: string
    status: OrOther<"not_started" | "downloading" | "errored">
}>

/** A manga of which the server has downloaded chapters. */
export type MangaDownloadListItem = Received<{
    mediaId: number
    /** Absent when the manga is in none of the user's lists. */
    media: MangaMedia
    downloadData: { [provider: string]: Received<{ chapterId: string; chapterNumber: string }>[] | null }
}>

/** Chapters of one provider, as the server knows them. */
type ChapterReferences = Received<{ chapterId: string; chapterNumber: string }>[]

/** What the server has downloaded of a manga, and what it is to download, by provider. */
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
