import { Play } from "lucide-react"
import { type ComponentProps, lazy, type ReactNode, type Ref } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import { useThemeSettings } from "@/core/state/theme-settings"
import { BlurAdultContentOverlay } from "@/entry/cards/blur-adult-content-overlay"
import { useCardMenu } from "@/entry/cards/use-card-menu"
import { EpisodeCardTexts } from "@/entry/episodes/episode-card-texts"
import { EpisodeItemBottomGradient } from "@/entry/episodes/episode-item-bottom-gradient"
import {
    type EpisodeSpoilerOptions,
    getMediaBannerImage,
    useEpisodeSpoilerState,
} from "@/entry/episodes/spoiler-hiding"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { asButton } from "@/ui/foundation/as-button"
import { cn } from "@/ui/foundation/class-names"
import { FadeInImage } from "@/ui/media/fade-in-image"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"

const EpisodeCardMenu = lazy(async () => ({
    default: (await import("@/entry/episodes/episode-card-menu")).EpisodeCardMenu,
}))

/** The series of an episode, as displayed on its card. */
export interface EpisodeCardAnime {
    id?: number | null
    image?: string | null
    title?: string | null
}

export interface EpisodeCardOptions extends Omit<EpisodeSpoilerOptions, "mediaId"> {
    image?: string | null
    /** Replaces `image` if it is hidden as a spoiler and `spoilerMode` is "replace". */
    spoilerSafeImage?: string | null
    title?: string | null
    topTitle?: string | null
    spoilerSafeTopTitle?: string | null
    /** A note at the right, such as the air date. */
    meta?: string | null
    /** In minutes. */
    length?: number | null
    badge?: ReactNode
    /** "carousel" fills the width of its slide, "grid" has a fixed width. */
    type?: "carousel" | "grid"
    /** Total number of episodes in the series. */
    progressTotal?: number | null
    progressNumber?: number | null
    /** Displays `progressTotal` minus 1 as the total, for series with an episode 0. */
    hasDiscrepancy?: boolean
    percentageComplete?: number
    minutesRemaining?: number
    isAdult?: boolean | null
    anime?: EpisodeCardAnime
    episode?: AnimeEntryEpisode | null
    /** Passed to plugins to identify the screen that contains the card. */
    contextType?: string
    additionalContextMenuItems?: ReactNode
    /** Shows the series title next to `title`, if the user's settings enable this. */
    allowAnimeInfo?: boolean
    /** Places the text over the image. */
    forceSingleContainer?: boolean
    /** Null hides the icon. Defaults to a play icon. */
    actionIcon?: ReactNode
    containerClass?: string
    imageClass?: string
    mRef?: Ref<HTMLDivElement>
    /** Shows the image without fading in. */
    disableAnimation?: boolean
}

export type EpisodeCardProps = Omit<ComponentProps<"div">, keyof EpisodeCardOptions | "ref"> & EpisodeCardOptions

export function EpisodeCard({
    image,
    spoilerSafeImage,
    title,
    topTitle,
    spoilerSafeTopTitle,
    meta,
    length,
    badge,
    type = "carousel",
    spoilerMode,
    spoilerActive,
    episodeNumber,
    watchedProgress,
    progressTotal,
    progressNumber,
    hasDiscrepancy = false,
    percentageComplete,
    minutesRemaining,
    isAdult,
    anime,
    episode,
    contextType,
    additionalContextMenuItems,
    allowAnimeInfo = false,
    forceSingleContainer = false,
    actionIcon,
    containerClass,
    imageClass,
    mRef,
    disableAnimation = false,
    onClick,
    className,
    children: _children,
    ...rest
}: EpisodeCardProps) {
    const menu = useCardMenu()
    const theme = useThemeSettings()
    const { library, anilist } = useServerStatus()?.settings ?? {}
    const spoiler = useEpisodeSpoilerState(theme, {
        mediaId: anime?.id ?? episode?.baseAnime?.id,
        episodeNumber,
        watchedProgress,
        spoilerMode,
        spoilerActive,
    })
    const safeImage = spoiler.replaceImage
        ? spoilerSafeImage || getMediaBannerImage(episode?.baseAnime) || anime?.image
        : undefined
    const isBlurredForAdults = !!anilist?.blurAdultContent && !!(isAdult ?? episode?.baseAnime?.isAdult)
    const showsProgress = !!library?.enableWatchContinuity && !!percentageComplete
    const isSingleContainer = theme.useLegacyEpisodeCard || forceSingleContainer
    const isTimeLeftBesideTexts = isSingleContainer && !!minutesRemaining

    const numbers = {
        "data-episode-number": episodeNumber ?? undefined,
        "data-media-id": anime?.id ?? undefined,
        "data-progress-total": progressTotal ?? undefined,
        "data-progress-number": progressNumber ?? undefined,
    }
    const texts = (
        <EpisodeCardTexts
            isSingleContainer={isSingleContainer}
            topTitle={spoiler.replaceTitle && spoilerSafeTopTitle ? spoilerSafeTopTitle : topTitle}
            title={title}
            total={progressTotal && progressTotal > 1 ? progressTotal - (hasDiscrepancy ? 1 : 0) : undefined}
            seriesTitle={theme.showEpisodeCardAnimeInfo && allowAnimeInfo ? anime?.title : undefined}
            notes={isTimeLeftBesideTexts ? [] : [meta, length && `${length}m`]}
            isTitleBlurred={spoiler.blurTitle}
            lastLineClass={cn(isTimeLeftBesideTexts && "pr-16")}
        />
    )

    return (
        <>
            <div
                {...asButton(onClick)}
                {...rest}
                {...menu.cardProps}
                ref={mRef}
                data-episode-card
                {...numbers}
                className={cn(
                    "group/episode-card relative select-none rounded-xl focus-ring [-webkit-touch-callout:none]",
                    onClick && "cursor-pointer",
                    type === "grid" ? "aspect-2/1 w-72 lg:w-[26rem]" : "w-full",
                    containerClass,
                    className,
                )}
            >
                <div
                    data-episode-card-image-container
                    className="relative aspect-2/1 overflow-hidden rounded-xl bg-subtle picture-edge"
                >
                    <EpisodeCardPicture
                        image={safeImage || image}
                        isBlurred={spoiler.blurImage}
                        isDimmed={isBlurredForAdults}
                        disableAnimation={disableAnimation}
                        className={imageClass}
                    />
                    {isBlurredForAdults && <BlurAdultContentOverlay data-episode-card-adult-content-overlay />}
                    <EpisodeItemBottomGradient isSingleContainer={isSingleContainer} />
                    <EpisodeCardAction icon={actionIcon} />
                    {badge && <div className="absolute top-2.5 left-2.5 z-2">{badge}</div>}
                    {isSingleContainer && texts}
                    {showsProgress && (
                        <div
                            data-episode-card-progress-bar-container
                            {...numbers}
                            className="absolute inset-x-0 bottom-0 z-2"
                        >
                            {!!minutesRemaining && (
                                <p
                                    className={cn(
                                        "absolute right-3 font-semibold text-white text-xs tabular-nums [text-shadow:0_0_5px_#000c]",
                                        isSingleContainer ? "bottom-4.5" : "bottom-3",
                                    )}
                                >
                                    {minutesRemaining}m left
                                </p>
                            )}
                            <ProgressBar
                                value={percentageComplete}
                                size="xs"
                                aria-label="Watched"
                                className="rounded-none"
                            />
                        </div>
                    )}
                </div>
                {!isSingleContainer && texts}
            </div>
            {menu.point && anime?.id && (
                <ErrorBoundary fallback={Nothing} resetKey={menu.point}>
                    <EpisodeCardMenu
                        point={menu.point}
                        anime={anime}
                        episode={episode}
                        contextType={contextType}
                        additionalItems={additionalContextMenuItems}
                    />
                </ErrorBoundary>
            )}
        </>
    )
}

function Nothing() {
    return null
}

function EpisodeCardPicture({
    image,
    isBlurred,
    isDimmed,
    disableAnimation,
    className,
}: {
    image: string | null | undefined
    isBlurred: boolean
    isDimmed: boolean
    disableAnimation: boolean
    className?: string
}) {
    if (!image) {
        return (
            <div
                data-episode-card-image-bottom-gradient
                className="absolute inset-0 bg-linear-to-t from-[#0c0c0c] to-transparent"
            />
        )
    }
    return (
        <FadeInImage
            data-episode-card-image
            src={image}
            alt=""
            fill
            placeholder={shimmerPlaceholder(700, 475)}
            disabled={disableAnimation}
            loadedClassName={cn("opacity-100", isDimmed && "opacity-80", isBlurred ? "scale-110" : "scale-100")}
            className={cn(
                "object-cover object-center",
                isBlurred ? "blur-2xl" : "lg:motion-safe:group-hover/episode-card:scale-102",
                className,
            )}
        />
    )
}

function EpisodeCardAction({ icon }: { icon: ReactNode }) {
    if (icon === null) return null
    return (
        <div className="absolute inset-0 z-1 hidden place-items-center bg-black/60 opacity-0 transition-opacity group-hover/episode-card:opacity-100 group-focus-visible/episode-card:opacity-100 md:grid">
            {icon ?? <Play data-episode-card-action-icon className="size-12 fill-white text-white opacity-50" />}
        </div>
    )
}
