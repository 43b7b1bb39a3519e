import { useAtom } from "jotai"
import { useEffect, useMemo } from "react"
import {
    useGetOnlineStreamEpisodeList,
    useGetOnlineStreamEpisodeSource,
    useRefreshOnlineStreamEpisodeSource,
} from "@/core/api/onlinestream"
import { FailedRequest, getReplyError } from "@/core/api/request-errors"
import type { ServerQuery } from "@/core/api/server-query"
import { createLogger } from "@/core/browser/logger"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { OnlineStreamEpisode } from "@/core/records/onlinestream"
import { onlinestreamQualityAtom } from "@/core/state/onlinestream-preferences"
import type { Answer } from "../failover/failover-records"
import { listOnlinestreamServers } from "../onlinestream-source"
import { chooseVideoSource, listServerSources } from "../stream/choose-video-source"
import type { NumberedOnlineEpisode } from "./numbered-episode"
import { useEpisodeChoice } from "./use-episode-choice"

const log = createLogger("ONLINESTREAM")

interface Provider {
    provider: string | null
    /** The server to use. If it doesn't offer the episode, the first one that does is used instead. */
    server: string | null
    isDubbed: boolean
    supportsDub: boolean
}

/** Returns the episodes and videos that a provider has for an anime, and which of them are selected. */
export function useEpisodeSource(entry: AnimeEntry, { provider, server, isDubbed, supportsDub }: Provider) {
    const mediaId = entry.mediaId ?? 0
    const list = useGetOnlineStreamEpisodeList({ mediaId, provider, dubbed: isDubbed })
    const episodes = useMemo(() => sortEpisodes(list.data?.episodes), [list.data])
    const numbers = useMemo(() => episodes.map(({ number }) => number), [episodes])
    const choice = useEpisodeChoice(entry, episodes)

    const { episodeNumber } = choice
    const request = { mediaId, provider, episodeNumber, dubbed: isDubbed && supportsDub }
    const source = useGetOnlineStreamEpisodeSource(request, { enabled: !!list.data })
    const { mutateAsync: refresh } = useRefreshOnlineStreamEpisodeSource()

    const [quality, setQuality] = useAtom(onlinestreamQualityAtom)
    const videos = source.data?.videoSources
    const servers = useMemo(() => listOnlinestreamServers({ videoSources: videos }), [videos])
    const currentServer = server !== null && servers.includes(server) ? server : (servers[0] ?? server)
    const serverSources = useMemo(() => listServerSources(videos, currentServer), [videos, currentServer])
    const videoSource = useMemo(() => chooseVideoSource(serverSources, quality), [serverSources, quality])

    useEffect(() => {
        if (videos) log.info("Updating servers", servers)
        else log.info("Updating servers, no episode source")
    }, [videos, servers])
    useEffect(() => {
        if (videoSource) log.info("Selected video source", videoSource.server, videoSource.quality)
    }, [videoSource])

    return {
        ...choice,
        episodes,
        list,
        episodeNumbers: toAnswer(list, numbers),
        servers: toAnswer(source, servers),
        server: currentServer,
        serverSources,
        videoSource,
        quality,
        setQuality,
        sourceError: source.data === undefined ? readServerError(source.error) : null,
        refreshEpisodeSource: () =>
            refresh({ ...request, provider: provider ?? "", episodeNumber: episodeNumber ?? 0, refresh: true }),
    }
}

function sortEpisodes(episodes: (OnlineStreamEpisode | null)[] | null | undefined): NumberedOnlineEpisode[] {
    const isNumbered = (episode: OnlineStreamEpisode | null) => typeof episode?.number === "number"
    return ((episodes?.filter(isNumbered) ?? []) as NumberedOnlineEpisode[]).sort(
        (one, other) => one.number - other.number,
    )
}

/**
 * Returns `content` if the request has succeeded, otherwise the request's state. While a request is repeated, its
 * earlier response remains valid.
 */
function toAnswer<Content>({ data, isFetching, isError }: ServerQuery<unknown>, content: Content): Answer<Content> {
    if (data !== undefined) return content
    if (isFetching) return "awaited"
    return isError ? "failed" : undefined
}

function readServerError(error: Error | null): string | null {
    return (error instanceof FailedRequest && getReplyError(error.body)) || null
}
