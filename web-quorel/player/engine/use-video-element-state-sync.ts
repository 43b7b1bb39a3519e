/*
 * Listens to the media events of one video element and, on each of them, reads the element's whole
 * state again. A map remembers the last value written under each name, so an atom is set only if
 * its value differs from that. All events share one handler, so no value depends on a particular
 * event or on the order in which events arrive.
 */
import { useStore } from "jotai"
import { useEffect, useState } from "react"
import {
    videoCoreBufferedAtom,
    videoCoreBufferingAtom,
    videoCoreCurrentTimeAtom,
    videoCoreDurationAtom,
    videoCoreEndedAtom,
    videoCoreMediaMutedAtom,
    videoCoreMediaPlaybackRateAtom,
    videoCoreMediaVolumeAtom,
    videoCorePausedAtom,
    videoCoreReadyStateAtom,
    videoCoreVideoSizeAtom,
} from "@/core/state/video-core-ui"

const EVENTS = [
    "timeupdate",
    "loadedmetadata",
    "progress",
    "play",
    "pause",
    "ratechange",
    "volumechange",
    "ended",
    "loadeddata",
    "resize",
    "waiting",
    "canplay",
    "stalled",
]

type Player = ReturnType<typeof useStore>

/** Copies the video element's state to the player's atoms, writing only values that have changed. */
export function useVideoElementStateSync(video: HTMLVideoElement | null, playbackId: string | null | undefined): void {
    const player = useStore()
    // The map lives as long as the component and is kept when the video or the playback changes.
    // It describes what the atoms hold, so nothing else should write to them, or a later equal
    // value would be skipped.
    const [written] = useState(() => new Map<unknown, unknown>())

    // biome-ignore lint/correctness/useExhaustiveDependencies: read the state of a new stream immediately
    useEffect(() => {
        if (!video) return
        const sync = () => syncState(player, video, written)
        for (const event of EVENTS) video.addEventListener(event, sync)
        // Events from before the listeners were added are lost, so read the current state once.
        sync()
        return () => {
            for (const event of EVENTS) video.removeEventListener(event, sync)
        }
    }, [player, video, playbackId, written])
}

function syncState(player: Player, video: HTMLVideoElement, written: Map<unknown, unknown>): void {
    // Answers whether the value differs and remembers it in the same step, so a caller that gets
    // true must write the atom. `Object.is` treats NaN as equal to itself, which keeps a still
    // unknown duration from being written on each event.
    const isNew = (name: string, value: unknown) => {
        if (Object.is(written.get(name), value)) return false
        written.set(name, value)
        return true
    }
    const { videoWidth: width, videoHeight: height } = video
    // Compared as text, such as "1920x1080", because the atom's object is new each time.
    if (isNew("size", `${width}x${height}`)) player.set(videoCoreVideoSizeAtom, { width, height })
    if (isNew("duration", video.duration)) player.set(videoCoreDurationAtom, video.duration)
    if (isNew("currentTime", video.currentTime)) player.set(videoCoreCurrentTimeAtom, video.currentTime)
    if (isNew("playbackRate", video.playbackRate)) player.set(videoCoreMediaPlaybackRateAtom, video.playbackRate)
    if (isNew("readyState", video.readyState)) player.set(videoCoreReadyStateAtom, video.readyState)
    const isBuffering = isWaitingForData(video)
    if (isNew("buffering", isBuffering)) player.set(videoCoreBufferingAtom, isBuffering)
    if (isNew("muted", video.muted)) player.set(videoCoreMediaMutedAtom, video.muted)
    if (isNew("volume", video.volume)) player.set(videoCoreMediaVolumeAtom, video.volume)
    // Compare the ranges as text, because `buffered` returns a new object on each access.
    if (isNew("buffered", describeRanges(video.buffered))) player.set(videoCoreBufferedAtom, video.buffered)
    if (isNew("ended", video.ended)) player.set(videoCoreEndedAtom, video.ended)
    if (isNew("paused", video.paused)) player.set(videoCorePausedAtom, video.paused)
}

/** Whether the video is waiting for data. A video that hasn't started yet can be waiting even though it is paused. */
function isWaitingForData({ paused, played, readyState }: HTMLVideoElement): boolean {
    // With `readyState` 2, a playing video waits, because 2 is below 3. A video paused after it
    // has played doesn't, as its `played` has at least one range.
    return (!paused || played.length === 0) && readyState < HTMLMediaElement.HAVE_FUTURE_DATA
}

function describeRanges(ranges: TimeRanges): string {
    // Two ranges become, for example, "0-10,20-30".
    return Array.from({ length: ranges.length }, (_, index) => `${ranges.start(index)}-${ranges.end(index)}`).join()
}
