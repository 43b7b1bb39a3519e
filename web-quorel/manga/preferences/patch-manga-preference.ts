import { fillPath } from "@/core/api/endpoint-path"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { tovFetch } from "@/core/api/request"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { MangaPreferenceEntry, MangaPreferences, PatchMangaPreferenceRequest } from "@/core/records/manga"
import { queryClient } from "@/core/state/query-client"

const log = createLogger("MANGA PREFERENCES")
const { endpoint, methods } = API_ENDPOINTS.MANGA.PatchMangaPreference
const preferencesKey = [API_ENDPOINTS.MANGA.GetMangaPreferences.key]

/** Writes one manga's choice to the server. It never rejects: a failure is told, and undone. */
export async function patchMangaPreference(
    mediaId: number | string,
    change: PatchMangaPreferenceRequest,
): Promise<void> {
    // The device mirrors the cached record: without the change there, the reply to another one would undo it.
    changeCachedEntry(mediaId, (entry) => applyChange(entry, change))
    try {
        const saved = await tovFetch<MangaPreferenceEntry>({
            endpoint: fillPath(endpoint, mediaId),
            method: methods[0],
            data: change,
        })
        if (!queryClient.getQueryData(preferencesKey)) await refetchPreferences()
        else if (saved) changeCachedEntry(mediaId, () => saved)
    } catch (error) {
        log.error("A manga's preference was not saved", mediaId, error)
        toast.error("Could not save manga preference")
        await refetchPreferences()
    }
}

function refetchPreferences(): Promise<void> {
    return queryClient.invalidateQueries({ queryKey: preferencesKey })
}

/** Without a cached record there is nothing to change: one made of a single entry would replace all others. */
function changeCachedEntry(
    mediaId: number | string,
    change: (entry: MangaPreferenceEntry | undefined) => MangaPreferenceEntry,
): void {
    queryClient.setQueryData<MangaPreferences>(
        preferencesKey,
        (cached) =>
            cached && { ...cached, entries: { ...cached.entries, [mediaId]: change(cached.entries?.[mediaId]) } },
    )
}

function applyChange(
    entry: MangaPreferenceEntry | undefined,
    change: PatchMangaPreferenceRequest,
): MangaPreferenceEntry {
    if ("provider" in change) return { ...entry, provider: change.provider }
    const { provider, ...filter } = change.filter
    return { ...entry, filters: { ...entry?.filters, [provider]: filter } }
}
