import { atom } from "jotai"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"

export interface ListEntryDialogSubject {
    media: AnimeMedia | MangaMedia
    type: EntryType
    listData: EntryListData
    /** Where the dialog was opened from. */
    opener: Element
    page: string
}

/** Cards come and go with the lists that they stand in, so the page has the dialog that edits their entries. */
export const listEntryDialogAtom = atom<ListEntryDialogSubject | undefined>(undefined)
