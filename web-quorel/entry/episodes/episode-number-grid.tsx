import { cn } from "@/ui/foundation/class-names"
import { PageWrapper } from "@/ui/layout/page-wrapper"

export interface NumberedEpisode {
    id?: string | null
    number: number
    title?: string | null
    isFiller?: boolean | null
}

export interface EpisodeNumberGridProps {
    episodes: (NumberedEpisode | null | undefined)[]
    currentEpisodeNumber: number | null | undefined
    /** Tells the current episode from a special with the same number. */
    currentId?: string | null
    /** Gets the id of the pressed button and the episode's own, too. */
    onEpisodeSelect: (episodeNumber: number, buttonId: string, id?: string | null) => void
    getEpisodeId: (episode: NumberedEpisode) => string
    /** How many the user has watched. */
    progress?: number
    disabled?: boolean
    className?: string
}

const ENTRANCE = { opacity: 0, y: 20 }
const EXIT = { opacity: 0, y: -20 }
const TIMING = { duration: 0.3 }

/** The episodes as numbers, to choose one quickly. */
export function EpisodeNumberGrid({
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
                const { number, title, isFiller } = episode
                const isCurrent = currentId ? episode.id === currentId : number === currentEpisodeNumber
                // There may be an episode 0.
                const isWatched = progress > 0 && number <= progress
                const id = getEpisodeId(episode)
                return (
                    <button
                        key={episode.id ?? number}
                        type="button"
                        id={id}
                        title={title || `Episode ${number}`}
                        disabled={disabled}
                        aria-current={isCurrent || undefined}
                        onClick={() => onEpisodeSelect(number, id, episode.id)}
                        className={cn(
                            "relative h-10 cursor-pointer rounded-md font-medium text-sm tabular-nums transition-colors focus-ring",
                            isCurrent ? "bg-brand-500 text-white" : "bg-subtle enabled:hover:bg-transparent",
                            !isCurrent && isFiller && "text-orange-300",
                            !isCurrent && isWatched && "text-muted",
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
            })}
        </PageWrapper>
    )
}
