import { Play, TriangleAlert } from "lucide-react"
import { type ComponentProps, memo, type ReactNode } from "react"
import { resolveLocalAssetsUrl } from "@/core/api/asset-urls"
import type { AnimeMedia } from "@/core/records/anime-media"
import { useServerStatus } from "@/core/state/server-status"
import { useThemeSettings } from "@/core/state/theme-settings"
import { type EpisodeSpoilerOptions, useEpisodeSpoilerState } from "@/entry/episodes/spoiler-hiding"
import { needsPanelOverPagePicture } from "@/entry/media/page-picture"
import { Badge } from "@/ui/feedback/badge"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { asButton } from "@/ui/foundation/as-button"
import { cn } from "@/ui/foundation/class-names"
import { FadeInImage } from "@/ui/media/fade-in-image"
import { languageOf, withApostrophes } from "@/ui/media/media-text"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"

interface EpisodeGridItemOptions
    extends Pick<EpisodeSpoilerOptions, "episodeNumber" | "watchedProgress" | "spoilerActive"> {
    media: AnimeMedia
    title?: string | null
    episodeTitle?: string | null
    description?: string | null
    fileName?: string | null
    image?: string | null
    /** Minutes. */
    length?: number | null
    isWatched?: boolean
    isSelected?: boolean
    /** The episode could not be identified. */
    isInvalid?: boolean | null
    isFiller?: boolean | null
    disabled?: boolean
    /** Shown over the picture while it can be pressed; null for none. */
    actionIcon?: ReactNode
    /** A column of controls at the right. */
    action?: ReactNode
    progressNumber?: number | null
    percentageComplete?: number
    imageClassName?: string
    imageContainerClassName?: string
    episodeTitleClassName?: string
}

export type EpisodeGridItemProps = Omit<ComponentProps<"div">, keyof EpisodeGridItemOptions> & EpisodeGridItemOptions

/** An episode as a row: a small picture, which can be pressed, and its texts beside it. */
export const EpisodeGridItem = memo(function EpisodeGridItem({
    media,
    title,
    episodeTitle,
    description,
    fileName,
    image,
    length,
    isWatched = false,
    isSelected = false,
    isInvalid = false,
    isFiller = false,
    disabled = false,
    onClick,
    actionIcon,
    action,
    children,
    episodeNumber,
    watchedProgress,
    spoilerActive,
    progressNumber,
    percentageComplete,
    className,
    imageClassName,
    imageContainerClassName,
    episodeTitleClassName,
    ...rest
}: EpisodeGridItemProps) {
    const theme = useThemeSettings()
    const keepsProgress = useServerStatus()?.settings?.library?.enableWatchContinuity === true
    const spoiler = useEpisodeSpoilerState(theme, {
        mediaId: media.id,
        episodeNumber,
        watchedProgress,
        spoilerActive,
    })
    const hasPanel = needsPanelOverPagePicture(theme)
    const picture = image || media.coverImage?.large

    return (
        <div
            data-episode-grid-item
            data-media-id={media.id}
            data-media-type={media.type}
            data-filename={fileName}
            data-episode-number={episodeNumber}
            data-progress-number={progressNumber}
            data-is-watched={isWatched}
            data-description={description}
            data-episode-title={episodeTitle}
            data-title={title}
            data-file-name={fileName}
            data-is-invalid={isInvalid}
            data-is-filler={isFiller}
            {...rest}
            inert={disabled || undefined}
            className={cn(
                "group/episode-grid-item relative min-w-0 max-w-full pr-10",
                hasPanel && "rounded-xl bg-background p-3 pr-12",
                disabled && "pointer-events-none opacity-50",
                className,
            )}
        >
            <div data-episode-grid-item-container className="flex gap-4">
                <div
                    data-episode-grid-item-image-container
                    {...asButton(onClick, title || episodeTitle)}
                    className={cn(
                        "relative h-24 w-36 shrink-0 overflow-hidden rounded-lg bg-subtle picture-edge transition-transform duration-300 ease-settle focus-ring lg:motion-safe:hover:scale-105 sm:h-28 sm:w-42",
                        theme.hideEpisodeCardDescription && "lg:h-20 lg:w-32",
                        onClick && "cursor-pointer",
                        (isSelected || isFiller || isInvalid) && "border-2",
                        isSelected ? "border-brand" : isFiller ? "border-yellow-800" : isInvalid && "border-red-400",
                        imageContainerClassName,
                    )}
                >
                    <div data-episode-grid-item-image-overlay className="absolute inset-0 z-1 rounded-[inherit]" />
                    <div
                        data-episode-grid-item-image-background
                        className="absolute inset-0 bg-(image:--sheen) bg-paper-lighter"
                    />
                    {picture && (
                        <FadeInImage
                            data-episode-grid-item-image
                            src={resolveLocalAssetsUrl(picture)}
                            alt="episode image"
                            fill
                            placeholder={shimmerPlaceholder(700, 475)}
                            loadedClassName={cn(
                                spoiler.blurImage ? "scale-110" : "scale-100",
                                isWatched && !isSelected
                                    ? "opacity-25 lg:group-hover/episode-grid-item:opacity-100"
                                    : "opacity-100",
                            )}
                            className={cn(
                                "object-cover object-center",
                                spoiler.blurImage && "blur-2xl",
                                imageClassName,
                            )}
                        />
                    )}
                    {isFiller && (
                        <Badge
                            data-episode-grid-item-filler-badge
                            size="lg"
                            className="absolute top-1.5 left-1.5 z-3 rounded-sm border-transparent bg-orange-800 text-white"
                        >
                            Filler
                        </Badge>
                    )}
                    {onClick && (
                        <div
                            data-episode-grid-item-action-overlay
                            className="absolute inset-0 z-2 grid place-items-center bg-black/60 opacity-0 transition-opacity in-focus-visible:opacity-100 hover:opacity-100"
                        >
                            {actionIcon === undefined ? (
                                <Play
                                    data-episode-grid-item-action-icon
                                    aria-hidden="true"
                                    className="size-8 fill-white text-white"
                                />
                            ) : (
                                actionIcon
                            )}
                        </div>
                    )}
                    {keepsProgress && !!percentageComplete && !isWatched && (
                        <div data-episode-grid-item-progress-bar-container className="absolute inset-x-0 bottom-0 z-2">
                            <ProgressBar
                                value={percentageComplete}
                                size="xs"
                                aria-label="Watched"
                                className="rounded-none"
                            />
                        </div>
                    )}
                </div>

                <div data-episode-grid-item-content className="min-w-0 flex-1 space-y-1">
                    {isInvalid && (
                        <p
                            data-episode-grid-item-invalid-metadata
                            className="flex items-center gap-1.5 text-danger text-sm"
                        >
                            <TriangleAlert aria-hidden="true" className="size-3.5" /> Unidentified
                        </p>
                    )}
                    <p
                        data-episode-grid-item-title
                        lang={languageOf(title)}
                        className={cn(
                            "line-clamp-2 transition-colors",
                            episodeTitle ? "text-muted text-sm" : "font-semibold text-foreground text-lg leading-6",
                            isSelected && "text-brand",
                        )}
                    >
                        {withApostrophes(title)}
                        {episodeTitle && length ? <span className="ml-1 tabular-nums"> {length}m</span> : null}
                    </p>
                    {episodeTitle && episodeTitle !== title && (
                        <p
                            data-episode-grid-item-episode-title
                            lang={languageOf(episodeTitle)}
                            aria-hidden={spoiler.blurTitle}
                            className={cn(
                                "line-clamp-2 font-semibold text-[0.9375rem] text-foreground leading-5",
                                spoiler.blurTitle && "blur-sm",
                                episodeTitleClassName,
                            )}
                        >
                            {withApostrophes(episodeTitle)}
                        </p>
                    )}
                    {description && !theme.hideEpisodeCardDescription && (
                        <p
                            data-episode-grid-item-episode-description
                            lang={languageOf(description)}
                            aria-hidden={spoiler.blurDescription}
                            className={cn(
                                "line-clamp-2 text-[0.8125rem] text-muted leading-4.5",
                                spoiler.blurDescription && "blur-sm",
                            )}
                        >
                            {withApostrophes(description)}
                        </p>
                    )}
                    {fileName && !theme.hideDownloadedEpisodeCardFilename && (
                        <p
                            data-episode-grid-item-filename
                            className={cn("truncate text-2xs text-gray-400", spoiler.hideFileName && "invisible")}
                        >
                            {fileName}
                        </p>
                    )}
                    {children}
                </div>
            </div>
            {action && (
                <div
                    data-episode-grid-item-action
                    className={cn(
                        "absolute top-0 right-0 flex flex-col items-center gap-1",
                        hasPanel && "top-3 right-2",
                    )}
                >
                    {action}
                </div>
            )}
        </div>
    )
})
