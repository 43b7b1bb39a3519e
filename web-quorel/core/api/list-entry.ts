import { useIsMutating } from "@tanstack/react-query"
import type { UpdateAnimeEntryRepeatRequest } from "../records/anime-entry"
import type {
    DeleteAnilistListEntryRequest,
    EditAnilistListEntryRequest,
    EntryListData,
    EntryType,
} from "../records/list-entry"
import { useGetAnimeEntry } from "./anime-entries"
import type { PathValue } from "./endpoint-path"
import { API_ENDPOINTS } from "./endpoints"
import { listEntryRecord, loadListEntry } from "./load-list-entry"
import { useGetMangaEntry } from "./manga"
import { useOperationMutation } from "./operation-mutation"
import { useRecordChange } from "./record-change"
import { invalidate, type SuccessStep, success } from "./success-steps"

/** The entry of a media, for the editor of its list entry, which also works without it. */
export function useGetEditedEntry(mediaId: number, type: EntryType) {
    const options = { startsAnew: true, muteError: true }
    const anime = useGetAnimeEntry(mediaId, { ...options, enabled: type === "anime" })
    const manga = useGetMangaEntry(mediaId, { ...options, enabled: type === "manga" })
    return type === "anime" ? anime : manga
}

/**
 * The whole new entry, made of the one that the server has now, which is null while the media is on no list. Nothing
 * leaves it as it is.
 */
export type ListEntryChange = (
    current: EntryListData | null,
) => Omit<EditAnilistListEntryRequest, "mediaId" | "type"> | undefined

interface ListEntryEditOptions {
    /** An edit that is a part of a save shows no toast: whoever sends the parts speaks for them. */
    showToast?: boolean
    /** What the edit goes over when the entry can't be loaded. Without it, nothing is sent then. */
    lastKnown?: EntryListData | null
}

export function useEditAnilistListEntry(
    mediaId: number,
    type: EntryType = "anime",
    { showToast = true, lastKnown }: ListEntryEditOptions = {},
) {
    return useRecordChange(API_ENDPOINTS.ANILIST.EditAnilistListEntry, {
        record: listEntryRecord(mediaId),
        about: [String(mediaId)],
        build: async (change: ListEntryChange) => {
            const current = await loadListEntry(mediaId, type).catch((error) => {
                if (lastKnown === undefined) throw error
                return lastKnown
            })
            const entry = change(current)
            return entry && { mediaId, ...entry, type }
        },
        onSuccess: showToast ? [success("Entry updated")] : [],
        refetches: refetchListEntry(mediaId, type),
    })
}

export function useDeleteAnilistListEntry(mediaId: number, type: EntryType, callback: SuccessStep) {
    return useOperationMutation<unknown, DeleteAnilistListEntryRequest>(API_ENDPOINTS.ANILIST.DeleteAnilistListEntry, {
        about: [String(mediaId)],
        onSuccess: [success("Entry deleted"), ...refetchListEntry(mediaId, type), callback],
    })
}

/** Whether an answer to a change of the user's list entry is awaited, wherever on the page it was made. */
export function useIsListEntryChanging(mediaId: PathValue): boolean {
    const { EditAnilistListEntry, DeleteAnilistListEntry } = API_ENDPOINTS.ANILIST
    const edits = useIsMutating({ mutationKey: [EditAnilistListEntry.key, String(mediaId)] })
    const deletions = useIsMutating({ mutationKey: [DeleteAnilistListEntry.key, String(mediaId)] })
    return edits + deletions > 0
}

function refetchListEntry(mediaId: PathValue, type: EntryType): SuccessStep[] {
    switch (type) {
        case "anime":
            return [
                invalidate("ANIME_ENTRIES", "GetAnimeEntry", () => mediaId),
                invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
                invalidate("ANILIST", "GetAnimeCollection"),
                invalidate("ANILIST", "GetRawAnimeCollection"),
                invalidate("ANILIST", "GetRawAnimeCollectionTags"),
            ]
        case "manga":
            return [
                invalidate("MANGA", "GetMangaEntry", () => mediaId),
                invalidate("MANGA", "GetAnilistMangaCollection"),
                invalidate("MANGA", "GetRawAnilistMangaCollection"),
                invalidate("MANGA", "GetRawAnilistMangaCollectionTags"),
                invalidate("MANGA", "GetMangaCollection"),
            ]
        default:
            return []
    }
}

export function useUpdateAnimeEntryRepeat(mediaId: PathValue) {
    return useOperationMutation<unknown, UpdateAnimeEntryRepeatRequest>(
        API_ENDPOINTS.ANIME_ENTRIES.UpdateAnimeEntryRepeat,
        { about: [mediaId] },
    )
}
