/*
 * Declares the hooks with which a page finds, loads and remaps online streams. An episode source
 * is cached under a key made of media, provider, episode number and dubbing. The refresh hook
 * stores its result under that same key, so a page showing the source gets the new one without a
 * second request. Emptying the cache and adding or removing a mapping share one list of refetches,
 * so mapping, episodes and sources are renewed together.
 */
import type {
    OnlineStreamEpisodeList,
    OnlineStreamEpisodeListRequest,
    OnlineStreamEpisodeSource,
    OnlineStreamEpisodeSourceRequest,
    OnlineStreamMapping,
    OnlineStreamMappingRequest,
    OnlineStreamSearchResult,
} from "../records/onlinestream"
import { queryClient } from "../state/query-client"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, query, type Unfinished } from "./hook-factories"
import { useServerMutation } from "./server-mutation"
import { info, invalidate, success } from "./success-steps"

/** Options for requests whose failures are shown by the page instead of a toast. */
const QUIET = { gcTime: 0, muteError: true }

/**
 * `dubbed` is part of the selection, so the dubbed and the original list of the same media are
 * separate results.
 */
export const useGetOnlineStreamEpisodeList = query("ONLINESTREAM", "GetOnlineStreamEpisodeList")
    .sends<Unfinished<OnlineStreamEpisodeListRequest>>(({ mediaId, provider, dubbed }) => [mediaId, provider, dubbed])
    .returns<OnlineStreamEpisodeList>(QUIET)

export const useGetOnlineStreamEpisodeSource = query("ONLINESTREAM", "GetOnlineStreamEpisodeSource")
    .sends<Unfinished<OnlineStreamEpisodeSourceRequest>>(selectSource)
    .returns<OnlineStreamEpisodeSource>(QUIET)

function selectSource({ mediaId, provider, episodeNumber, dubbed }: Unfinished<OnlineStreamEpisodeSourceRequest>) {
    // Convert the episode number to a string, because the number 0 would count as a missing value.
    return [mediaId, provider, episodeNumber?.toString(), dubbed]
}

/**
 * Must give the same key as the source query, or a refreshed source lands in an entry that no page
 * reads. Media 21, provider "x", episode 0 and `dubbed: false` give the operation's key followed
 * by "21", "x", "0" and false. Numbers become text; the boolean stays as it is.
 */
export function onlinestreamEpisodeSourceQueryKey(request: OnlineStreamEpisodeSourceRequest): unknown[] {
    const selection = selectSource(request).map((value) => (typeof value === "number" ? String(value) : value))
    return [API_ENDPOINTS.ONLINESTREAM.GetOnlineStreamEpisodeSource.key, ...selection]
}

/**
 * Pass `refresh: true` to `mutate` to make the provider look for the episode's source again. The result replaces the
 * cached source.
 */
export function useRefreshOnlineStreamEpisodeSource() {
    const { key, endpoint } = API_ENDPOINTS.ONLINESTREAM.GetOnlineStreamEpisodeSource
    return useServerMutation<OnlineStreamEpisodeSource, OnlineStreamEpisodeSourceRequest>({
        endpoint,
        method: "POST",
        mutationKey: [key, "refresh"],
        // `request` also carries `refresh`, but `selectSource` picks only four members, so the
        // flag doesn't end up in the key. An empty reply leaves the cached source alone.
        onSuccess: (source, request) => {
            if (source) queryClient.setQueryData(onlinestreamEpisodeSourceQueryKey(request), source)
        },
        onError: () => {},
    })
}

/**
 * The steps name only operations and no media ID, which lets three mutations with different
 * requests share them.
 */
const refetchEpisodes = [
    invalidate("ONLINESTREAM", "GetOnlinestreamMapping"),
    invalidate("ONLINESTREAM", "GetOnlineStreamEpisodeList"),
    invalidate("ONLINESTREAM", "GetOnlineStreamEpisodeSource"),
]

export const useOnlineStreamEmptyCache = mutation("ONLINESTREAM", "OnlineStreamEmptyCache").sends<{ mediaId: number }>({
    onSuccess: [...refetchEpisodes, info("Stream cache emptied")],
})

/**
 * Unlike the episode list, the mapping is selected without `dubbed`: one mapping serves both
 * versions.
 */
export const useGetOnlinestreamMapping = query("ONLINESTREAM", "GetOnlinestreamMapping")
    .sends<Unfinished<OnlineStreamMappingRequest>>(({ mediaId, provider }) => [mediaId, provider])
    .returns<OnlineStreamMapping>()

export const useOnlinestreamManualSearch = mutation("ONLINESTREAM", "OnlinestreamManualSearch").sends<
    { provider: string; query: string; dubbed: boolean },
    OnlineStreamSearchResult[]
>()

export const useOnlinestreamManualMapping = mutation("ONLINESTREAM", "OnlinestreamManualMapping").sends<
    OnlineStreamMappingRequest & { animeId: string }
>({ onSuccess: [success("Mapping added"), ...refetchEpisodes] })

export const useRemoveOnlinestreamMapping = mutation(
    "ONLINESTREAM",
    "RemoveOnlinestreamMapping",
).sends<OnlineStreamMappingRequest>({ onSuccess: [info("Mapping removed"), ...refetchEpisodes] })
