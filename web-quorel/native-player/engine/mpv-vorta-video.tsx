/*
 * Renders a host element with a video that fills it and a layer for children on top, and connects
 * the video to the player through a presenter. The effect creates the presenter and attaches the
 * element. When the player or a presenter option changes, or on unmount, it destroys that
 * presenter, and a new one follows if there is still a player.
 */
import { type ComponentProps, type CSSProperties, type ReactNode, useEffect, useRef } from "react"
import { createLogger } from "@/core/browser/logger"
import type { MpvVortaPlayer } from "./mpv-vorta-player"
import type { VideoPresenterOptions } from "./video-presenter"

const log = createLogger("MpvVortaVideo")

/**
 * Other `div` props are passed to the host element.
 */
export type MpvVortaVideoProps = ComponentProps<"div"> &
    Omit<VideoPresenterOptions, "fit"> & {
        player: MpvVortaPlayer | null
        fit?: CSSProperties["objectFit"]
        /** Shown over the video. */
        children?: ReactNode
        videoStyle?: CSSProperties
        /**
         * The layer ignores the pointer by default. Set `pointerEvents` here, or on a child, to
         * make controls clickable.
         */
        overlayStyle?: CSSProperties
    }

const FILLING: CSSProperties = { position: "absolute", inset: 0, width: "100%", height: "100%" }

export function MpvVortaVideo({
    player,
    fit = "contain",
    lowLatency,
    maxQueuedFrames,
    textureSize,
    presentationMode,
    frameTransport,
    flipY = true,
    children,
    style,
    videoStyle,
    overlayStyle,
    ...rest
}: MpvVortaVideoProps) {
    const video = useRef<HTMLVideoElement>(null)
    // Used as separate numbers in the dependencies, so that a new `textureSize` object with equal
    // values doesn't replace the presenter.
    const { width, height } = textureSize ?? {}

    useEffect(() => {
        const element = video.current
        if (!player || !element) return
        const presenter = player.createVideoPresenter({
            fit,
            lowLatency,
            maxQueuedFrames,
            textureSize: width && height ? { width, height } : undefined,
            presentationMode,
            frameTransport,
            // The `<video>` element below is flipped by its style instead.
            flipY: false,
        })
        // A failure is only logged here, and the component stays rendered.
        presenter.attach(element).catch((error: unknown) => log.error("Failed to attach the video element", error))
        return () => void presenter.destroy()
    }, [player, fit, lowLatency, maxQueuedFrames, width, height, presentationMode, frameTransport])

    // `videoStyle` can override the fit, but its transform is added to the flip: "rotate(90deg)"
    // becomes "scaleY(-1) rotate(90deg)".
    return (
        <div
            {...rest}
            data-mpv-vorta-video-host
            style={{ position: "relative", overflow: "hidden", background: "#050505", ...style }}
        >
            <video
                ref={video}
                data-mpv-vorta-video
                muted
                playsInline
                autoPlay
                style={{
                    ...FILLING,
                    objectFit: fit,
                    ...videoStyle,
                    transform: [flipY && "scaleY(-1)", videoStyle?.transform].filter(Boolean).join(" "),
                    transformOrigin: videoStyle?.transformOrigin ?? (flipY ? "center" : undefined),
                }}
            />
            <div data-mpv-vorta-overlays style={{ ...FILLING, zIndex: 1, pointerEvents: "none", ...overlayStyle }}>
                {children}
            </div>
        </div>
    )
}
