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
