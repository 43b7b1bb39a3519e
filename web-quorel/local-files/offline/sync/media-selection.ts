import type { EntryType } from "@/core/records/list-entry"
import type { LocalAddTrackedMediaRequest } from "@/core/records/offline-sync"

export type MediaReference = LocalAddTrackedMediaRequest["media"][number]

export function withSelected(selection: MediaReference[], type: EntryType, mediaIds: number[]): MediaReference[] {
    const selected = new Set(selection.filter((each) => each.type === type).map(({ mediaId }) => mediaId))
    const added = mediaIds.filter((mediaId) => !selected.has(mediaId))
    return [...selection, ...added.map((mediaId) => ({ mediaId, type }))]
}

export function withoutSelected(selection: MediaReference[], type: EntryType, mediaIds: number[]): MediaReference[] {
    const removed = new Set(mediaIds)
    return selection.filter((each) => each.type !== type || !removed.has(each.mediaId))
}
