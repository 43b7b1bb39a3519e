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
 * Writes one manga's choice to the server, after those made before. It never rejects: a failure is told, and undone.
 * Answers whether the server has taken it.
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
        // Without a cached record there is nothing to change: one made of a single entry would replace all others.
        queryClient.setQueryData<MangaPreferences>(
            preferencesKey,
            (cached) => cached && withEntry(cached, mediaId, (entry) => saved ?? applyChange(entry, change)),
        )
        // An answer that is on its way may be older than this choice.
        const isCurrent =
            queryClient.getQueryData(preferencesKey) && !queryClient.isFetching({ queryKey: preferencesKey })
        if (!isCurrent) await refetchPreferences()
        return true
    } catch (error) {
        log.error("A manga's preference was not saved", mediaId, error)
        // Many may fail alike.
        toast.error("Could not save manga preference", { id: key })
        await refetchPreferences()
        return false
    }
}

/** The server's record, and over it what is still on its way there: no answer in between undoes that on the device. */
export function withChoicesUnderWay(preferences: MangaPreferences): MangaPreferences {
    return listChoicesUnderWay().reduce(
        (record, { mediaId, change }) => withEntry(record, mediaId, (entry) => applyChange(entry, change)),
        preferences,
    )
}

/** The server may not know yet what was chosen for that manga. */
export const isChoiceUnderWay = (id: number): boolean =>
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
