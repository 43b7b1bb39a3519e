import { fillPath } from "@/core/api/endpoint-path"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { tovFetch } from "@/core/api/request"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { MangaPreferenceEntry, MangaPreferences, PatchMangaPreferenceRequest } from "@/core/records/manga"
import { queryClient } from "@/core/state/query-client"

const log = createLogger("MANGA PREFERENCES")
const { endpoint, methods, key } = API_ENDPOINTS.MANGA.PatchMangaPreference
const preferencesKey = [API_ENDPOINTS.MANGA.GetMangaPreferences.key]

interface MangaPreferenceChange {
    mediaId: number | string
    change: PatchMangaPreferenceRequest
}

/**
 * Saves a preference of one manga on the server, after any earlier changes to the same manga. Never rejects: if saving
 * fails, shows an error, reloads the server's preferences and returns false.
 */
export async function patchMangaPreference(
    mediaId: number | string,
    change: PatchMangaPreferenceRequest,
): Promise<boolean> {
    const write = queryClient.getMutationCache().build(queryClient, {
        mutationKey: [key],
        scope: { id: `${key}/${mediaId}` },
        mutationFn: ({ mediaId, change }: MangaPreferenceChange) =>
            tovFetch<MangaPreferenceEntry>({ endpoint: fillPath(endpoint, mediaId), method: methods[0], data: change }),
    })
    try {
        const saved = await write.execute({ mediaId, change })
        // If nothing is cached, don't cache this manga's preferences alone, because they would look like the
        // preferences of all manga.
        queryClient.setQueryData<MangaPreferences>(
            preferencesKey,
            (cached) => cached && withEntry(cached, mediaId, (entry) => saved ?? applyChange(entry, change)),
        )
        // Reload if no preferences are cached. Also reload if a request is pending, because its response may be older
        // than this change.
        const isCurrent =
            queryClient.getQueryData(preferencesKey) && !queryClient.isFetching({ queryKey: preferencesKey })
        if (!isCurrent) await refetchPreferences()
        return true
    } catch (error) {
        log.error("A manga's preference was not saved", mediaId, error)
        // The ID prevents duplicate toasts if many changes fail.
        toast.error("Could not save manga preference", { id: key })
        await refetchPreferences()
        return false
    }
}

/**
 * Returns the preferences received from the server, updated with this device's unsaved changes, so that storing the
 * preferences doesn't revert these changes.
 */
export function applyPendingPreferences(preferences: MangaPreferences): MangaPreferences {
    return listChoicesUnderWay().reduce(
        (record, { mediaId, change }) => withEntry(record, mediaId, (entry) => applyChange(entry, change)),
        preferences,
    )
}

/** Whether a change to the manga's preferences is still being saved. */
export const isPreferencePending = (id: number): boolean =>
    listChoicesUnderWay().some(({ mediaId }) => Number(mediaId) === id)

const listChoicesUnderWay = () =>
    queryClient
        .getMutationCache()
        .findAll({ mutationKey: [key], status: "pending" })
        .map(({ state }) => state.variables as MangaPreferenceChange)

function refetchPreferences(): Promise<void> {
    return queryClient.invalidateQueries({ queryKey: preferencesKey })
}

function withEntry(
    preferences: MangaPreferences,
    mediaId: number | string,
    change: (entry: MangaPreferenceEntry | undefined) => MangaPreferenceEntry,
): MangaPreferences {
    const { entries } = preferences
    return { ...preferences, entries: { ...entries, [mediaId]: change(entries?.[mediaId]) } }
}

function applyChange(
    entry: MangaPreferenceEntry | undefined,
    change: PatchMangaPreferenceRequest,
): MangaPreferenceEntry {
    if ("provider" in change) return { ...entry, provider: change.provider }
    const { provider, ...filter } = change.filter
    return { ...entry, filters: { ...entry?.filters, [provider]: filter } }
}
