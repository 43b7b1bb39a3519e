import { atom } from "jotai"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"

export interface ListEntryDialogSubject {
    media: AnimeMedia | MangaMedia
    type: EntryType
    listData: EntryListData
    /** The card or button from which the dialog was opened. */
    opener: Element
    page: string
}

/**
 * The list entry that the page's shared dialog edits. Cards don't contain the dialog themselves, because they are
 * unmounted when they move to another list.
 */
export const listEntryDialogAtom = atom<ListEntryDialogSubject | undefined>(undefined)
