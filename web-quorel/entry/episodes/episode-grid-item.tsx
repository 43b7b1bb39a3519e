import { type ComponentProps, memo, type ReactNode } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { useThemeSettings } from "@/core/state/theme-settings"
import { EpisodeGridItemPicture } from "@/entry/episodes/episode-grid-item-picture"
import { EpisodeGridItemTexts } from "@/entry/episodes/episode-grid-item-texts"
import { type EpisodeSpoilerOptions, useEpisodeSpoilerState } from "@/entry/episodes/spoiler-hiding"
import { needsPanelOverBackground } from "@/entry/media/page-picture"
import { cn } from "@/ui/foundation/class-names"

interface EpisodeGridItemOptions
    extends Pick<EpisodeSpoilerOptions, "episodeNumber" | "watchedProgress" | "spoilerActive"> {
    media: AnimeMedia
    title?: string | null
    episodeTitle?: string | null
    description?: string | null
    fileName?: string | null
    image?: string | null
    /** In minutes. */
    length?: number | null
    isWatched?: boolean
    isSelected?: boolean
    /** True if the episode could not be identified. */
    isInvalid?: boolean | null
    isFiller?: boolean | null
    disabled?: boolean
    /** Displayed over the image if it is clickable. Null hides the icon. */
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

/** Shows an episode's image and text side by side. `onClick` applies only to the image. */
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
    const spoiler = useEpisodeSpoilerState(theme, {
        mediaId: media.id,
        episodeNumber,
        watchedProgress,
        spoilerActive,
    })
    const hasPanel = needsPanelOverBackground(theme)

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
                <EpisodeGridItemPicture
                    image={image || media.coverImage?.large}
                    isBlurred={spoiler.blurImage}
                    label={title || episodeTitle}
                    onClick={onClick}
                    actionIcon={actionIcon}
                    isWatched={isWatched}
                    isSelected={isSelected}
                    isInvalid={isInvalid}
                    isFiller={isFiller}
                    percentageComplete={percentageComplete}
                    className={imageContainerClassName}
                    imageClassName={imageClassName}
                />
                <EpisodeGridItemTexts
                    spoiler={spoiler}
                    title={title}
                    episodeTitle={episodeTitle}
                    description={description}
                    fileName={fileName}
                    length={length}
                    isSelected={isSelected}
                    isInvalid={isInvalid}
                    episodeTitleClassName={episodeTitleClassName}
                >
                    {children}
                </EpisodeGridItemTexts>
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
