import { Play } from "lucide-react"
import type { ComponentProps, ReactNode } from "react"
import { useServerStatus } from "@/core/state/server-status"
import { useThemeSettings } from "@/core/state/theme-settings"
import { Badge } from "@/ui/feedback/badge"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { asButton } from "@/ui/foundation/as-button"
import { cn } from "@/ui/foundation/class-names"
import { FadeInImage } from "@/ui/media/fade-in-image"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"

interface EpisodeGridItemPictureProps {
    image: string | null | undefined
    isBlurred: boolean
    /** Accessible name of the image if it is clickable. */
    label: string | null | undefined
    onClick: ComponentProps<"div">["onClick"]
    /** Displayed over the image if it is clickable. Null hides the icon. */
    actionIcon: ReactNode
    isWatched: boolean
    isSelected: boolean
    isInvalid: boolean | null
    isFiller: boolean | null
    percentageComplete: number | undefined
    className: string | undefined
    imageClassName: string | undefined
}

export function EpisodeGridItemPicture({
    image,
    isBlurred,
    label,
    onClick,
    actionIcon = (
        <Play data-episode-grid-item-action-icon aria-hidden="true" className="size-8 fill-white text-white" />
    ),
    isWatched,
    isSelected,
    isInvalid,
    isFiller,
    percentageComplete,
    className,
    imageClassName,
}: EpisodeGridItemPictureProps) {
    const { hideEpisodeCardDescription } = useThemeSettings()
    const keepsProgress = useServerStatus()?.settings?.library?.enableWatchContinuity === true
    return (
        <div
            data-episode-grid-item-image-container
            {...asButton(onClick, label)}
            aria-current={isSelected || undefined}
            aria-description={isWatched ? "Watched" : undefined}
            className={cn(
                "relative h-24 w-36 shrink-0 overflow-hidden rounded-lg bg-subtle picture-edge transition-transform duration-300 ease-settle focus-ring lg:motion-safe:hover:scale-105 sm:h-28 sm:w-42",
                hideEpisodeCardDescription && "lg:h-20 lg:w-32",
                onClick && "cursor-pointer",
                (isSelected || isFiller || isInvalid) && "border-2",
                isSelected ? "border-brand" : isFiller ? "border-yellow-800" : isInvalid && "border-red-400",
                className,
            )}
        >
            <div data-episode-grid-item-image-overlay className="absolute inset-0 z-1 rounded-[inherit]" />
            <div
                data-episode-grid-item-image-background
                className="absolute inset-0 bg-(image:--sheen) bg-paper-lighter"
            />
            {image && (
                <FadeInImage
                    data-episode-grid-item-image
                    src={image}
                    alt="episode image"
                    fill
                    placeholder={shimmerPlaceholder(700, 475)}
                    loadedClassName={cn(
                        isBlurred ? "scale-110" : "scale-100",
                        isWatched && !isSelected
                            ? "opacity-25 lg:group-hover/episode-grid-item:opacity-100"
                            : "opacity-100",
                    )}
                    className={cn("object-cover object-center", isBlurred && "blur-2xl", imageClassName)}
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
                    {actionIcon}
                </div>
            )}
            {keepsProgress && !!percentageComplete && !isWatched && (
                <div data-episode-grid-item-progress-bar-container className="absolute inset-x-0 bottom-0 z-2">
                    <ProgressBar value={percentageComplete} size="xs" aria-label="Watched" className="rounded-none" />
                </div>
            )}
        </div>
    )
}
