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

/**
 * Loads the entry of an anime or manga for the list entry editor. Failures show no toast, because the editor also works
 * without the entry.
 */
export function useGetEditedEntry(mediaId: number, type: EntryType) {
    const options = { ignoresCachedData: true, muteError: true }
    const anime = useGetAnimeEntry(mediaId, { ...options, enabled: type === "anime" })
    const manga = useGetMangaEntry(mediaId, { ...options, enabled: type === "manga" })
    return type === "anime" ? anime : manga
}

/**
 * Returns the complete new list entry, based on the server's current one, which is null if the media isn't on any list.
 * Returns undefined to leave the entry unchanged.
 */
export type ListEntryChange = (
    current: EntryListData | null,
) => Omit<EditAnilistListEntryRequest, "mediaId" | "type"> | undefined

interface ListEntryEditOptions {
    /** Pass false if the caller reports the success itself. */
    showToast?: boolean
    /** Used as the current entry if loading it fails. If undefined, the edit fails instead. */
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

/** Returns whether any component on the page is currently saving or deleting the user's list entry. */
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
