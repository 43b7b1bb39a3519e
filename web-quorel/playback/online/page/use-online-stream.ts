import { useAtom } from "jotai"
import { useEffect, useRef, useState } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { onlinestreamDubbedPreferenceByMediaAtom } from "@/core/state/onlinestream-preferences"
import type { EpisodeRequest } from "@/playback/navigation/episode-navigation-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import type { PageChange } from "../failover/failover-records"
import { useOnlineStreamFailover } from "../failover/use-online-stream-failover"
import { compareOnlinestreamProviderOptions, toOnlinestreamProviderOption } from "../onlinestream-options"
import { findRequestedNumber } from "./requested-episode"
import { useEpisodeSource } from "./use-episode-source"
import { usePreparedStream } from "./use-prepared-stream"
import { useProviderChoice } from "./use-provider-choice"
import { useWatchPartyStream } from "./use-watch-party-stream"

export type OnlineStream = ReturnType<typeof useOnlineStream>

/** Returns the page's stream and its source, with functions to change what plays. */
export function useOnlineStream(entry: AnimeEntry) {
    const mediaId = entry.mediaId ?? 0
    const playerRef = useRef<HTMLVideoElement>(null)
    const { providerRequest, extensions, provider, server: wantedServer, ...providers } = useProviderChoice()
    const [dubbedByMedia, setDubbedByMedia] = useAtom(onlinestreamDubbedPreferenceByMediaAtom)
    const isDubbed = dubbedByMedia[mediaId] ?? false
    const setDubbed = (isWanted: boolean) => setDubbedByMedia((all) => ({ ...all, [mediaId]: isWanted }))

    // Remember whether the provider supports dubs, because the provider is missing from the list while the server
    // reloads its extensions.
    const listed = extensions?.find(({ id }) => id === provider)
    const [supportsDub, setSupportsDub] = useResettingState(provider, listed?.supportsDub === true)
    if (listed && (listed.supportsDub === true) !== supportsDub) setSupportsDub(!supportsDub)
    const source = useEpisodeSource(entry, { provider, server: wantedServer, isDubbed, supportsDub })
    const { episodeNumber, selectEpisode, episodes, server, videoSource } = source
    const playback = usePreparedStream({ provider, episodeNumber, isDubbed, videoSource }, () =>
        failover.getNextStart(),
    )

    // Keep the provider of the current stream, even if it's missing from the list while the server reloads its
    // extensions.
    const keepProvider = useLatestCallback(() => providers.setProvider(provider))
    useEffect(() => {
        if (playback.stream) keepProvider()
    }, [playback.stream, keepProvider])

    const failover = useOnlineStreamFailover({
        page: {
            candidates: (extensions ?? [])
                .filter((extension) => !isDubbed || extension.supportsDub)
                .map(toOnlinestreamProviderOption)
                .sort(compareOnlinestreamProviderOptions)
                .map(({ value }) => value),
            isDubbed,
            provider,
            server,
            episodeNumber,
            episodes: source.episodeNumbers,
            servers: source.servers,
            hasStream: playback.stream !== null,
        },
        playbackError: playback.playbackError,
        playerRef,
        changePage: ({
            provider: nextProvider,
            server: nextServer,
            episodeNumber: nextEpisode,
            episodes: listChange,
            stream,
        }: PageChange) => {
            if (nextProvider !== undefined) providers.setProvider(nextProvider)
            if (nextServer !== undefined) providers.setServer(nextServer)
            if (nextEpisode !== undefined) selectEpisode(nextEpisode)
            if (listChange === "reload") void source.list.refetch()
            if (stream === "restart") playback.restartStream()
            if (stream === "stop") playback.stopStream()
        },
        setPlaybackError: playback.setPlaybackError,
        refreshEpisodeSource: source.refreshEpisodeSource,
    })

    const [partyEpisode, setPartyEpisode] = useState<number | null>(null)
    useWatchPartyStream({
        mediaId,
        extensions,
        load: (stream) => {
            providers.setProvider(stream.provider)
            providers.setServer(stream.server)
            setDubbed(stream.dubbed)
            source.setQuality(stream.quality)
            selectEpisode(stream.episodeNumber)
            setPartyEpisode(stream.episodeNumber)
            playback.restartStream()
        },
    })

    const switchTo = (choose: () => void) => {
        failover.cancel()
        choose()
    }

    const playbackError = failover.isRefreshing ? null : (source.sourceError ?? playback.playbackError)
    const retryIfFailed = () => {
        if (playbackError !== null) failover.retry()
    }

    return {
        ...source,
        playerRef,
        providerRequest,
        extensions,
        provider,
        isDubbed,
        failover,
        /** The episode that a playlist or a watch party has requested. */
        requestedEpisode: source.addressedEpisode ?? partyEpisode,
        stream: playback.stream,
        playbackError,
        chooseProvider: (id: string) => switchTo(() => providers.chooseProvider(id)),
        chooseServer: (name: string) => switchTo(() => providers.chooseServer(name)),
        toggleDub: () => switchTo(() => setDubbed(!isDubbed)),
        chooseEpisode: useLatestCallback((number: number) => {
            if (number === episodeNumber) retryIfFailed()
            selectEpisode(number)
        }),
        playEpisode: useLatestCallback((request: EpisodeRequest) => {
            const number = findRequestedNumber(episodes, episodeNumber ?? 0, request)
            if (number !== undefined) selectEpisode(number)
        }),
        terminate: useLatestCallback(() => {
            playback.stopStream()
            playback.setPlaybackError("Stream terminated")
        }),
        retryIfFailed,
    }
}
