import { useAtomValue } from "jotai"
import { useEffect, useState } from "react"
import type { MediaStatus } from "@/core/records/anime-media"
import type { ListStatus } from "@/core/records/list-entry"
import { useThemeSettings } from "@/core/state/theme-settings"
import { BlurAdultContentOverlay } from "@/entry/cards/blur-adult-content-overlay"
import { mediaEntryCardHoveredMediaIdAtom } from "@/entry/cards/hovered-card"
import { MediaCardFadeImage } from "@/entry/cards/media-card-fade-image"
import { MediaCardLink } from "@/entry/cards/media-card-link"
import { MediaEntryProgressBadge } from "@/entry/cards/media-entry-progress-badge"
import { getReleaseLook, ReleasingBadge } from "@/entry/cards/releasing-badge"
import { TrailerEmbed } from "@/entry/media/trailer-embed"
import { cn } from "@/ui/foundation/class-names"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { Tooltip } from "@/ui/overlays/tooltip"

/** Delay in ms before a loaded trailer page becomes visible, because its video needs time to start. */
const TRAILER_START_TIME = 1500

/** The popup's color at the lower edge of the banner, including the white that the `--sheen` gradient adds. */
const POPUP_FADE = "from-[color-mix(in_srgb,var(--media-card-popup-background),white_4.7%)]"

export interface MediaEntryCardHoverPopupBannerProps {
    trailerId?: string | null
    showProgressBar?: boolean
    mediaId: number
    progress?: number | null
    progressTotal?: number | null
    forceShowProgress?: boolean
    showTrailer?: boolean
    disableAnimeCardTrailers?: boolean | null
    bannerImage?: string | null
    isAdult?: boolean | null
    blurAdultContent?: boolean
    link: string
    bypassEntryPreloadBudget?: boolean
    listStatus?: ListStatus | null
    status?: MediaStatus | null
    onClick?: () => void
}

export function MediaEntryCardHoverPopupBanner({
    trailerId,
    showProgressBar = false,
    mediaId,
    progress,
    progressTotal,
    forceShowProgress,
    showTrailer = false,
    disableAnimeCardTrailers = false,
    bannerImage,
    isAdult,
    blurAdultContent = false,
    link,
    bypassEntryPreloadBudget,
    listStatus,
    status,
    onClick,
}: MediaEntryCardHoverPopupBannerProps) {
    const { enableMediaCardBlurredBackground } = useThemeSettings()
    const isHovered = useAtomValue(mediaEntryCardHoveredMediaIdAtom) === mediaId
    const playableTrailerId = showTrailer && !disableAnimeCardTrailers && trailerId ? trailerId : undefined
    const releaseLook = getReleaseLook(status)

    return (
        <MediaCardLink
            data-media-entry-card-hover-popup-banner-link
            aria-hidden="true"
            link={link}
            onClick={onClick}
            bypassEntryPreloadBudget={bypassEntryPreloadBudget}
            tabIndex={-1}
            // The pseudo-element makes the whole popup clickable. The popup's buttons are above it.
            className="shrink-0 after:absolute after:inset-0"
        >
            <div
                data-media-entry-card-hover-popup-banner-container
                className={cn(
                    "relative aspect-2/1 overflow-hidden rounded-t-2xl",
                    enableMediaCardBlurredBackground && "rounded-b-2xl",
                )}
            >
                {bannerImage ? (
                    <MediaCardFadeImage
                        data-media-entry-card-hover-popup-banner-image
                        faster
                        priority
                        src={bannerImage}
                        alt=""
                        placeholder={shimmerPlaceholder(700, 475)}
                    />
                ) : (
                    <div
                        data-media-entry-card-hover-popup-banner-image-gradient
                        className="absolute inset-0 bg-linear-to-br from-gray-700 to-gray-900"
                    />
                )}
                {blurAdultContent && isAdult && (
                    <BlurAdultContentOverlay data-media-entry-card-hover-popup-banner-blur-adult-content-overlay />
                )}
                {playableTrailerId && isHovered && (
                    <HoverTrailer key={playableTrailerId} trailerId={playableTrailerId} />
                )}
                <div
                    data-media-entry-card-hover-popup-banner-gradient
                    className={cn(
                        "absolute inset-x-0 bottom-0 h-4/5 bg-linear-to-t to-transparent",
                        enableMediaCardBlurredBackground ? "from-background/60" : POPUP_FADE,
                    )}
                />
                {showProgressBar && !!progress && !!progressTotal && listStatus && progress !== progressTotal && (
                    <div
                        data-media-entry-card-hover-popup-banner-progress-bar-container
                        className="absolute inset-x-0 top-0 h-1 bg-black/45"
                    >
                        <div
                            data-media-entry-card-hover-popup-banner-progress-bar
                            className={cn(
                                "h-full",
                                listStatus === "CURRENT" || listStatus === "COMPLETED" ? "bg-brand" : "bg-gray-300",
                            )}
                            style={{ width: `${Math.ceil((progress / progressTotal) * 100)}%` }}
                        />
                    </div>
                )}
                {releaseLook && (
                    <div
                        data-media-entry-card-hover-popup-banner-releasing-badge-container
                        className="absolute top-3 right-2 z-1"
                    >
                        <Tooltip trigger={<ReleasingBadge look={releaseLook} />}>{releaseLook.label}</Tooltip>
                    </div>
                )}
                <div
                    data-media-entry-card-hover-popup-banner-progress-badge-container
                    className="absolute bottom-0.5 left-0.5 *:bg-transparent"
                >
                    <MediaEntryProgressBadge
                        progress={progress}
                        progressTotal={progressTotal}
                        forceShowProgress={forceShowProgress}
                        forceShowTotal
                    />
                </div>
            </div>
        </MediaCardLink>
    )
}

/** Plays a trailer over the banner. The trailer becomes visible `TRAILER_START_TIME` after it has loaded. */
function HoverTrailer({ trailerId }: { trailerId: string }) {
    const [state, setState] = useState<"loading" | "loaded" | "ready" | "failed">("loading")

    useEffect(() => {
        if (state !== "loaded") return
        const start = setTimeout(setState, TRAILER_START_TIME, "ready")
        return () => clearTimeout(start)
    }, [state])

    if (state === "failed") return null
    return (
        <div
            data-media-entry-card-hover-popup-banner-trailer-container
            // Keep the full size while invisible, because a webview without a size doesn't load. Disable pointer
            // events, so that clicks reach the card.
            className={cn(
                "pointer-events-none absolute inset-0 overflow-hidden bg-black",
                state !== "ready" && "opacity-0",
            )}
        >
            <TrailerEmbed
                isCompact
                trailerId={trailerId}
                onLoad={() => setState((current) => (current === "loading" ? "loaded" : current))}
                onError={() => setState("failed")}
            />
        </div>
    )
}
