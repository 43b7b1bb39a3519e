import { useAtom, useSetAtom } from "jotai"
import { useEffect, useState } from "react"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { reportFailedMutation } from "@/core/api/failure-toasts"
import { useGetMangaPreferences, useImportMangaPreferences } from "@/core/api/manga"
import { FailedRequest } from "@/core/api/request-errors"
import { writeReplyTo } from "@/core/api/success-steps"
import type { MangaPreferences } from "@/core/records/manga"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useRetryOnNextPage } from "@/core/views/use-retry-on-next-page"
import {
    fromMangaPreferences,
    mangaEntryFiltersAtom,
    mangaEntryProviderAtom,
    mangaPreferencesSyncedAtom,
    toMangaPreferences,
} from "@/manga/preferences/manga-preferences"
import { applyPendingPreferences } from "@/manga/preferences/patch-manga-preference"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { refetchInOrder } from "./refetch-in-order"

const refetchPreferences = refetchInOrder(API_ENDPOINTS.MANGA.GetMangaPreferences)
const storePreferences = writeReplyTo("MANGA", "GetMangaPreferences")

/**
 * Merges the manga source preferences of this device into the server's, and then adopts the server's, also when they
 * change. If the merge fails, the device keeps its preferences, and the merge is repeated after the server's
 * preferences have been loaded again, at the latest when the user opens another page. If the server rejects the merge,
 * the device keeps those preferences that the server doesn't have.
 */
export function MangaPreferencesSync() {
    const { data: preferences, dataUpdatedAt, isError, refetch } = useGetMangaPreferences()
    const merge = useImportMangaPreferences((merged) => {
        if (merged) storePreferences(merged, undefined)
    })
    const [providers, setProviders] = useAtom(mangaEntryProviderAtom)
    const [filters, setFilters] = useAtom(mangaEntryFiltersAtom)
    const setSynced = useSetAtom(mangaPreferencesSyncedAtom)
    const [initialChoices] = useState(() => toMangaPreferences(providers, filters))
    useWebsocketMessageListener({ type: "manga-preferences-updated", onMessage: refetchPreferences })

    const isRefused = isRefusal(merge.error)
    const isMergeOver = merge.isSuccess || isRefused

    function mirror(shared: MangaPreferences): void {
        const device = fromMangaPreferences(applyPendingPreferences(shared))
        setProviders(isRefused ? { ...providers, ...device.providers } : device.providers)
        setFilters(isRefused ? { ...filters, ...device.filters } : device.filters)
        setSynced(true)
    }

    const handleAnswer = useLatestCallback(() => {
        if (!preferences || merge.isPending) return
        if (isMergeOver) return mirror(preferences)
        const choices = merge.isError ? toMangaPreferences(providers, filters) : initialChoices
        merge.mutate(choices, {
            onError: (error) => {
                setSynced(false)
                if (!merge.isError) reportFailedMutation(error)
            },
        })
    })
    // biome-ignore lint/correctness/useExhaustiveDependencies: also handles a response that equals the previous one
    useEffect(handleAnswer, [handleAnswer, dataUpdatedAt, isMergeOver])
    // Loading the preferences again also repeats a failed merge.
    useRetryOnNextPage({ isError: isError || (merge.isError && !isRefused), refetch })

    return null
}

/**
 * Whether the server would reject the same request again. After 401 and 429, the request can succeed later: with a
 * password or after a pause.
 */
function isRefusal(error: Error | null): boolean {
    const status = (error instanceof FailedRequest && error.status) || 0
    return status >= 400 && status < 500 && status !== 401 && status !== 429
}
