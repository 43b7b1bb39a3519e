import { type RefObject, useEffect, useRef, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { OnlineStreamEpisodeSource } from "@/core/records/onlinestream"
import { measurePlayedSeconds } from "@/player/logic/played-seconds"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { listOnlinestreamServers } from "../onlinestream-source"
import { INITIAL_FAILOVER, stepFailover } from "./failover"
import type { FailoverEffect, FailoverEvent, FailoverPage, PageChange, PlayerSnapshot } from "./failover-records"

const log = createLogger("ONLINESTREAM")

export interface OnlineStreamFailoverOptions {
    page: FailoverPage
    playbackError: string | null
    playerRef: RefObject<HTMLVideoElement | null>
    changePage: (change: PageChange) => void
    setPlaybackError: (text: string | null) => void
    /** Makes the provider search for the episode's videos again. */
    refreshEpisodeSource: () => Promise<OnlineStreamEpisodeSource | undefined>
}

/** Refreshes sources that fail, and lets the user try all providers until a source plays. */
export function useOnlineStreamFailover(options: OnlineStreamFailoverOptions) {
    const { page, playbackError, playerRef, changePage, setPlaybackError, refreshEpisodeSource } = options
    const state = useRef(INITIAL_FAILOVER)
    const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
    const [isTrying, setTrying] = useState(false)
    const [isRefreshing, setRefreshing] = useState(false)
    const [hasFailed, setFailed] = useState(false)

    const send = useLatestCallback((event: FailoverEvent) => {
        const next = stepFailover(state.current, event, performance.now())
        state.current = next.state
        setTrying(next.state.trial !== null)
        setRefreshing(next.state.refresh !== null)
        setFailed(next.state.idleFailure !== null)
        clearTimeout(timer.current)
        const { wait } = next.state
        if (wait) timer.current = setTimeout(() => send({ type: "clock" }), wait.until - performance.now())
        next.effects.forEach(carryOut)
    })

    const carryOut = (effect: FailoverEffect) => {
        switch (effect.type) {
            case "change":
                return changePage(effect.change)
            case "show-error":
                return setPlaybackError(effect.text)
            case "toast":
                return toast[effect.level](effect.text)
            case "log":
                return log[effect.level](effect.message, ...effect.details)
            case "refresh":
                return refresh(effect.key)
        }
    }

    const refresh = (key: string) => {
        const answer = (source?: OnlineStreamEpisodeSource) =>
            send({ type: "refreshed", key, hasVideos: listOnlinestreamServers(source).length > 0 })
        refreshEpisodeSource().then(answer, () => answer())
    }

    // Send the state after each render, because any change may be the one that the failover waits for.
    useEffect(() => send({ type: "page", page }))
    useEffect(() => () => clearTimeout(timer.current), [])

    const look = useLatestCallback(() => {
        if (playerRef.current) send({ type: "player", player: lookAt(playerRef.current) })
    })
    const { episodes, servers } = page
    const hasProblem =
        [episodes, servers].some((answer) => answer === "failed" || (Array.isArray(answer) && answer.length === 0)) ||
        playbackError !== null ||
        hasFailed

    return {
        isTrying,
        showButton: page.candidates.length > 0 && (isTrying || (!isRefreshing && hasProblem)),
        tryAllProviders: useLatestCallback(() => send({ type: "try-all" })),
        cancel: useLatestCallback(() => send({ type: "cancel" })),
        retry: useLatestCallback(() => send({ type: "retry" })),
        isRefreshing,
        getNextStart: () => state.current.nextStart ?? undefined,
        onPlaybackError: useLatestCallback((reason: string) => send({ type: "playback-error", reason })),
        onPlaybackStalled: useLatestCallback((reason: string) => send({ type: "stall", reason })),
        onLoadedMetadata: useLatestCallback(() => setPlaybackError(null)),
        /** Call this when a frame has loaded, and when the video plays, pauses, seeks or changes its position. */
        onPlaybackChange: look,
    }
}

function lookAt(video: HTMLVideoElement): PlayerSnapshot {
    return {
        played: measurePlayedSeconds(video),
        time: video.currentTime,
        isReady: video.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA,
        isPaused: video.paused,
    }
}
