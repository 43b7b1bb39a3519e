/*
 * Connects playback logic to the player's interface. `usePlayback` turns the props into a stream
 * URL, skip data, a close function and video handlers, which go into a single `PlayerContent`
 * element. That element is then placed in a plain `div` or in a `PlayerDrawer`, depending on
 * `inline`. The fullscreen atom restyles the inline wrapper and, together with the container atom,
 * decides where panels open.
 */
import { useAtomValue } from "jotai"
import type { ReactNode, Ref } from "react"
import { RemoveScrollBar } from "react-remove-scroll-bar"
import { videoCoreContainerElementAtom, videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import { PortalContainerContext } from "@/ui/overlays/portal-container"
import type { PlaybackProps } from "../engine/playback-props"
import { usePlayback } from "../engine/use-playback"
import { VideoCorePreferencesModal } from "../places"
import { BUILT_IN_PLAYER_ID } from "../state/native-player-state"
import { PlayerDrawer } from "./drawer/player-drawer"
import { PlayerContent, type PlayerMenuCallbacks } from "./player-content"
import { VideoCoreScreenshotFolderModal } from "./screenshots/screenshot-folder-modal"
import { describeSavedScreenshot } from "./screenshots/use-video-core-screenshot"
import { VideoCoreAnime4KSync } from "./video-core-anime4k-sync"

interface VideoCoreProps extends PlaybackProps, PlayerMenuCallbacks {
    /** True if the player is part of a page. Otherwise it opens in a drawer over the page. */
    inline?: boolean
    /**
     * Applied to the wrapper of the inline player. The drawer doesn't use it.
     */
    inlineClassName?: string
    mRef?: Ref<HTMLVideoElement>
}

/**
 * Plays a video in a video element, either over the page or as part of it. Must be rendered inside a `VideoCoreScope`
 * with the same id.
 */
export function VideoCore(props: VideoCoreProps) {
    const { id, state, inline = false, inlineClassName, mRef } = props
    // `close` is reachable from the content through `onTerminateStream` and, if the player isn't
    // inline, also from the drawer through `onTerminate`.
    const { streamUrl, skipData, close, videoHandlers } = usePlayback(props)
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)

    // Shared by both layouts, so they can't differ in what they pass to the content. Changing
    // `inline` while mounted swaps the parent element, which makes React mount the content anew.
    const content = (
        <PanelsInPlayer>
            <PlayerContent
                videoHandlers={videoHandlers}
                videoRef={mRef}
                inline={inline}
                state={state}
                aniSkipData={skipData}
                streamUrl={streamUrl}
                onTerminateStream={close}
                onVideoSourceChange={props.onVideoSourceChange}
                onHlsQualityChange={props.onHlsQualityChange}
                onSubtitlePreferenceChange={props.onSubtitlePreferenceChange}
                onRetry={props.onRetry}
            />
        </PanelsInPlayer>
    )
    // The modals are siblings of the wrapper and the drawer, so the `PanelsInPlayer` within
    // `content` doesn't reach them. Without one of their own, they would miss the container in
    // full screen.
    return (
        <>
            <VideoCoreAnime4KSync />
            <PanelsInPlayer>
                <VideoCorePreferencesModal isWebPlayer={id !== BUILT_IN_PLAYER_ID} />
                <VideoCoreScreenshotFolderModal describeSavedScreenshot={describeSavedScreenshot} />
            </PanelsInPlayer>
            {inline ? (
                <div
                    className={cn(
                        "relative size-full [--title-bar-height:0px]",
                        isFullscreen && "fixed inset-0 z-[99999]",
                        inlineClassName,
                    )}
                >
                    {isFullscreen && <RemoveScrollBar />}
                    {content}
                </div>
            ) : (
                <PlayerDrawer isOpen={state.active} onTerminate={close}>
                    {content}
                </PlayerDrawer>
            )}
        </>
    )
}

/** In full screen, opens dialogs and menus inside the player, because the rest of the page may be hidden. */
export function PanelsInPlayer({ children }: { children: ReactNode }) {
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    const container = useAtomValue(videoCoreContainerElementAtom)
    // Outside full screen the value is undefined even if the container element is known.
    return <PortalContainerContext value={isFullscreen ? container : undefined}>{children}</PortalContainerContext>
}
