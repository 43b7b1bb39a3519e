import type { ComponentProps } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { useEpisodeSpoilerState } from "./spoiler-hiding"
import { isEpisodeWatched } from "./watched-episode"

export interface NumberedEpisode {
    id?: string | null
    number: number
    title?: string | null
    isFiller?: boolean | null
    /** The list progress after watching this episode. 0 for specials. */
    progressNumber?: number | null
}

export interface EpisodeNumberGridProps {
    mediaId: number | null | undefined
    episodes: (NumberedEpisode | null | undefined)[]
    currentEpisodeNumber: number | null | undefined
    /** Distinguishes the current episode from a special with the same number. */
    currentId?: string | null
    /** `buttonId` is the result of `getEpisodeId`, `id` is the episode's own ID. */
    onEpisodeSelect: (episodeNumber: number, buttonId: string, id?: string | null) => void
    getEpisodeId: (episode: NumberedEpisode) => string
    /** Progress from the user's list entry. */
    progress?: number
    disabled?: boolean
    className?: string
}

const ENTRANCE = { opacity: 0, y: 20 }
const EXIT = { opacity: 0, y: -20 }
const TIMING = { duration: 0.3 }

export function EpisodeNumberGrid({
    mediaId,
    episodes,
    currentEpisodeNumber,
    currentId,
    onEpisodeSelect,
    getEpisodeId,
    progress = 0,
    disabled = false,
    className,
}: EpisodeNumberGridProps) {
    const sorted = episodes.filter((episode) => !!episode).sort((one, other) => one.number - other.number)
    return (
        <PageWrapper
            initial={ENTRANCE}
            exit={EXIT}
            transition={TIMING}
            className={cn("grid grid-cols-6 gap-2 sm:grid-cols-8 md:grid-cols-10 2xl:grid-cols-6", className)}
        >
            {sorted.map((episode) => {
                const id = getEpisodeId(episode)
                return (
                    <EpisodeNumber
                        key={episode.id ?? episode.number}
                        id={id}
                        episode={episode}
                        isCurrent={currentId ? episode.id === currentId : episode.number === currentEpisodeNumber}
                        mediaId={mediaId}
                        progress={progress}
                        disabled={disabled}
                        onClick={() => onEpisodeSelect(episode.number, id, episode.id)}
                    />
                )
            })}
        </PageWrapper>
    )
}

interface EpisodeNumberProps extends Pick<ComponentProps<"button">, "id" | "disabled" | "onClick"> {
    episode: NumberedEpisode
    isCurrent: boolean
    mediaId: number | null | undefined
    progress: number
}

function EpisodeNumber({ episode, isCurrent, mediaId, progress, ...rest }: EpisodeNumberProps) {
    const { number, title, isFiller, progressNumber } = episode
    const { blurTitle } = useEpisodeSpoilerState(useThemeSettings(), {
        mediaId,
        episodeNumber: number,
        watchedProgress: progress,
    })
    return (
        <button
            {...rest}
            type="button"
            title={(!blurTitle && title) || `Episode ${number}`}
            aria-current={isCurrent || undefined}
            className={cn(
                "relative h-10 cursor-pointer rounded-md font-medium text-sm tabular-nums transition-colors focus-ring",
                isCurrent ? "bg-brand-500 text-white" : "bg-subtle enabled:hover:bg-transparent",
                !isCurrent && isFiller && "text-orange-300",
                !isCurrent && isEpisodeWatched(progressNumber, progress) && "text-muted",
                "disabled:cursor-not-allowed disabled:opacity-50",
            )}
        >
            {number}
            {isFiller && (
                <span
                    title="Filler episode"
                    className={cn(
                        "absolute top-1 right-1 size-1.5 rounded-full",
                        isCurrent ? "bg-orange-200" : "bg-orange-400",
                    )}
                />
            )}
        </button>
    )
}
