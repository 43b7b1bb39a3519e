import { useAtomValue, useSetAtom } from "jotai"
import { type CSSProperties, type Ref, useCallback } from "react"
import {
    videoCoreIncreaseSaturationAtom,
    videoCoreMutedAtom,
    videoCoreSettingsAtom,
} from "@/core/state/video-core-settings"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { PICTURE_FILTER } from "../picture/picture-filter"
import type { PlayerContentProps } from "./player-content"

/** The video element. `useHlsPlayback` sets its source. */
export function PlayerVideo({
    videoRef,
    videoHandlers,
    state,
}: Pick<PlayerContentProps, "videoRef" | "videoHandlers" | "state">) {
    const muted = useAtomValue(videoCoreMutedAtom)

    return (
        <video
            ref={useCombinedRef(videoRef)}
            data-vc-element="video"
            data-video-core-element
            className="size-full border-none object-contain object-center outline-none"
            style={{ filter: PICTURE_FILTER }}
            crossOrigin="anonymous"
            preload="auto"
            tabIndex={-1}
            muted={muted}
            playsInline
            controls={false}
            onLoadedMetadata={videoHandlers.handleLoadedMetadata}
            onLoadedData={videoHandlers.handleLoadedData}
            onCanPlay={videoHandlers.handleCanPlay}
            onTimeUpdate={videoHandlers.handleTimeUpdate}
            onPlay={videoHandlers.handlePlay}
            onPause={videoHandlers.handlePause}
            onSeeking={videoHandlers.handleSeeking}
            onEnded={videoHandlers.handleEnded}
            onVolumeChange={videoHandlers.handleVolumeChange}
            onRateChange={videoHandlers.handleRateChange}
            onError={videoHandlers.handleError}
        >
            {state.playbackInfo?.mkvMetadata?.subtitleTracks?.map(({ number, language, name }) => (
                <track
                    key={number}
                    id={String(number)}
                    kind="subtitles"
                    srcLang={language || "eng"}
                    label={name ?? undefined}
                />
            ))}
        </video>
    )
}

/** Returns the style that defines the CSS variable in `PICTURE_FILTER`. Apply it to an element around the video. */
export function usePictureFilter(): CSSProperties {
    const { enabled, contrast, saturation, brightness } = useAtomValue(videoCoreSettingsAtom).videoEnhancement
    const isWanted = useAtomValue(videoCoreIncreaseSaturationAtom)
    const filter = `contrast(${contrast}) saturate(${saturation}) brightness(${brightness})`
    return { "--picture-filter": enabled && isWanted ? filter : "none" } as CSSProperties
}

/** Returns a ref that passes the video element to the given ref and to `videoCoreVideoElementAtom`. */
function useCombinedRef(given: Ref<HTMLVideoElement> | undefined) {
    const setVideoElement = useSetAtom(videoCoreVideoElementAtom)
    return useCallback(
        (element: HTMLVideoElement | null) => {
            setVideoElement(element)
            if (typeof given === "function") given(element)
            else if (given) given.current = element
        },
        [given, setVideoElement],
    )
}
