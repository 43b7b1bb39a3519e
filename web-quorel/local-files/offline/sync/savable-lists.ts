import type { ListStatus } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import type { Received } from "@/core/records/received"

/** Fields that the anime library and the manga collection have in common. */
export type MediaCollection = Received<{
    lists: Received<{
        type: ListStatus
        entries: (Received<{ mediaId: number; media: MangaMedia }> | null)[]
    }>[]
}>

export interface SavableMedia {
    mediaId: number
    media: MangaMedia
}

export interface SavableList {
    heading: string
    media: SavableMedia[]
}

const HEADINGS: [ListStatus, string][] = [
    ["CURRENT", "Current"],
    ["PAUSED", "Paused"],
    ["PLANNING", "Planning"],
    ["COMPLETED", "Completed"],
    ["DROPPED", "Dropped"],
]

export function listSavableMedia(collection: MediaCollection | null | undefined): SavableList[] {
    return HEADINGS.map(([status, heading]) => ({
        heading,
        media: readList(collection, status).sort((one, other) => titleOf(one).localeCompare(titleOf(other))),
    })).filter(({ media }) => media.length > 0)
}

/** Returns how many media the user is watching or reading but hasn't saved. */
export function countUnsaved(collection: MediaCollection | null | undefined, saved: { mediaId: number }[]): number {
    const savedIds = new Set(saved.map(({ mediaId }) => mediaId))
    return readList(collection, "CURRENT").filter(({ mediaId }) => !savedIds.has(mediaId)).length
}

function readList(collection: MediaCollection | null | undefined, status: ListStatus): SavableMedia[] {
    const list = collection?.lists?.find(({ type }) => type === status)
    return (list?.entries ?? []).flatMap((entry) =>
        entry?.mediaId && entry.media ? [{ mediaId: entry.mediaId, media: entry.media }] : [],
    )
}

const titleOf = ({ media }: SavableMedia) => media.title?.userPreferred ?? ""
