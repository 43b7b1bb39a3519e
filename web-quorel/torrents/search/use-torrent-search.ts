import { useAtom, useAtomValue } from "jotai"
import { useEffect, useMemo, useState } from "react"
import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import { useSearchTorrent } from "@/core/api/torrent-search"
import { createLogger } from "@/core/browser/logger"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { Extension } from "@/core/records/extension"
import { useServerStatus } from "@/core/state/server-status"
import { useDebouncedState } from "@/ui/foundation/use-debounce"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { torrentSearchEpisodeNumberAtom } from "../torrent-search-state"
import { createSearchRequest, fitToProvider, getFirstQuery, type SearchChoices } from "./search-choices"
import {
    findDefaultProviderId,
    findExtraProviderIds,
    torrentSearchAcrossProvidersAtom,
    torrentSearchExtraProviderIdsAtom,
} from "./searched-providers"
import { useSearchRetry } from "./use-search-retry"

const log = createLogger("TORRENT SEARCH")

const NO_EXTENSIONS: Extension[] = []

export type TorrentSearch = ReturnType<typeof useTorrentSearch>

/** Returns the options and results of the torrent search for an anime. */
export function useTorrentSearch(entry: AnimeEntry, startsWithBatches: boolean) {
    const providerRequest = useListAnimeTorrentProviderExtensions()
    const { data: providerExtensions } = providerRequest
    const provider = useSelectedProvider(providerExtensions ?? NO_EXTENSIONS)
    const [choices, choose] = useSearchChoices(provider.selectedProviderExtension, startsWithBatches)
    const [smartSearchResolution, setSmartSearchResolution] = useState("")
    const query = useDebouncedState(getFirstQuery(choices.type, entry.media?.title))
    const { isEpisodeSought, ...episode } = useSearchedEpisode(entry)

    // Keep the first version of the anime's data. After a refetch, the time until the next episode differs, which would
    // start a new search.
    const [media] = useResettingState(entry.mediaId, entry.media ?? {})
    const request = createSearchRequest({
        media,
        absoluteOffset: entry.downloadInfo?.absoluteOffset ?? 0,
        choices,
        query: query.debouncedValue,
        // `debouncedValue` is NaN if the field is empty.
        episodeNumber: episode.debouncedValue || 0,
        resolution: smartSearchResolution,
        providerIds: provider.searchedIds,
    })
    const isReady = !!request.provider && !isEpisodeSought && (request.type === "smart" || !!request.query)
    const { data, isLoading, isFetching, isError, refetch } = useSearchTorrent(request, { enabled: isReady })

    const { media: _, ...parameters } = request
    const search = JSON.stringify(parameters)
    useEffect(() => {
        if (isReady) log.info("Searching", search)
    }, [isReady, search])

    const found = request.type === "smart" ? data?.previews : data?.torrents
    const needsRetry = isReady && media.status === "RELEASING" && !!data && !found?.length && !isError
    const nextRetryAt = useSearchRetry({ isNeeded: needsRetry, isFetching, search, refetch })

    /** Searches immediately, without waiting for the debounce. If the value hasn't changed, repeats the search. */
    function submit({ value, debouncedValue, triggerImmediate }: typeof query | typeof episode) {
        if (value !== debouncedValue) triggerImmediate()
        else if (isReady) void refetch()
    }

    return {
        providerRequest,
        providerExtensions,
        ...provider,
        choices,
        choose,
        smartSearchResolution,
        setSmartSearchResolution,
        query,
        episode,
        submit,
        searchKey: search,
        data,
        isLoading,
        isError,
        isFetching,
        refetch,
        isAutoRetrying: needsRetry && isFetching,
        nextRetryAt,
    }
}

function useSelectedProvider(providers: Extension[]) {
    const defaultId = findDefaultProviderId(providers, useServerStatus()?.settings?.library?.torrentProvider)
    const [selectedId, setSelectedProviderExtensionId] = useResettingState(defaultId, defaultId)
    const [searchAcrossProviders, setSearchAcrossProviders] = useAtom(torrentSearchAcrossProvidersAtom)
    const extraIds = useAtomValue(torrentSearchExtraProviderIdsAtom)
    const selectedProviderExtension = providers.find(({ id }) => id === selectedId)

    const searchedIds = useMemo(() => {
        if (!selectedProviderExtension) return []
        return [selectedId, ...(searchAcrossProviders ? findExtraProviderIds(extraIds, providers, selectedId) : [])]
    }, [selectedProviderExtension, selectedId, searchAcrossProviders, extraIds, providers])

    return {
        selectedProviderExtension,
        setSelectedProviderExtensionId,
        searchAcrossProviders,
        setSearchAcrossProviders,
        searchedIds,
    }
}

/**
 * Returns the search options and a function that changes them. Options that the provider doesn't support are turned off
 * before anything is rendered or sent.
 */
function useSearchChoices(provider: Extension | undefined, startsWithBatches: boolean) {
    const [latest, setChoices] = useState<SearchChoices>({
        type: "smart",
        batch: startsWithBatches,
        bestRelease: false,
    })
    const choices = fitToProvider(latest, provider)
    if (choices !== latest) setChoices(choices)
    const choose = (changes: Partial<SearchChoices>) => setChoices({ ...choices, ...changes })
    return [choices, choose] as const
}

/** Returns the episode to search for: the one that another screen requested, the first missing one, or episode 1. */
function useSearchedEpisode({ mediaId, downloadInfo }: AnimeEntry) {
    const [soughtEpisode, setSoughtEpisode] = useAtom(torrentSearchEpisodeNumberAtom)
    // Keep this episode when the entry is refetched, even if another one is now the first missing episode.
    const [first] = useResettingState(mediaId, downloadInfo?.episodesToDownload?.[0]?.episode?.episodeNumber ?? 1)
    const episode = useDebouncedState(first)
    const { setValue, triggerImmediate } = episode

    useEffect(() => {
        if (soughtEpisode === undefined) return
        setValue(soughtEpisode)
        triggerImmediate(soughtEpisode)
        setSoughtEpisode(undefined)
    }, [soughtEpisode, setValue, triggerImmediate, setSoughtEpisode])

    return { ...episode, isEpisodeSought: soughtEpisode !== undefined }
}
