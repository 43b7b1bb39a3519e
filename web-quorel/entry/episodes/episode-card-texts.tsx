import { cn } from "@/ui/foundation/class-names"
import { languageOf, withApostrophes } from "@/ui/media/media-text"

export interface EpisodeCardTextsProps {
    /** True if the text is over the image, false if it is below. */
    isSingleContainer: boolean
    topTitle: string | null | undefined
    title: string | null | undefined
    /** The total displayed after the title, such as 12 in "Episode 4 / 12". */
    total: number | undefined
    seriesTitle: string | null | undefined
    /** Displayed at the right. Empty notes are left out. */
    notes: (string | number | null | undefined)[]
    isTitleBlurred: boolean
    lastLineClass?: string
}

export function EpisodeCardTexts({
    isSingleContainer,
    topTitle,
    title,
    total,
    seriesTitle,
    notes,
    isTitleBlurred,
    lastLineClass,
}: EpisodeCardTextsProps) {
    const note = notes.filter(Boolean).join("  • ")
    return (
        <div
            data-episode-card-anime-info-container
            className={cn(isSingleContainer ? "absolute inset-x-0 bottom-0 z-2 px-4 pb-3.5" : "px-0.5 pt-2.5")}
        >
            <div data-episode-card-info-container>
                {topTitle && (topTitle !== title || total !== undefined) && (
                    <p
                        data-episode-card-title
                        lang={languageOf(topTitle)}
                        dir="auto"
                        aria-hidden={isTitleBlurred}
                        className={cn(
                            "line-clamp-1",
                            isSingleContainer
                                ? "text-sm text-white/70"
                                : "font-semibold text-[0.9375rem] text-gray-50 leading-5.5 transition-colors group-hover/episode-card:text-white",
                            isTitleBlurred && "blur-sm",
                        )}
                    >
                        {withApostrophes(topTitle)}
                    </p>
                )}
                <div data-episode-card-info-content className={cn("flex items-baseline gap-2 text-sm", lastLineClass)}>
                    <p
                        data-episode-card-subtitle
                        className={cn(
                            "min-w-0 flex-1 truncate tabular-nums",
                            isSingleContainer ? "font-semibold text-lg" : "text-muted-highlight",
                        )}
                    >
                        {title}
                        {total !== undefined && (
                            <span className={isSingleContainer ? "text-white/60" : "text-muted"}>{` / ${total}`}</span>
                        )}
                        {seriesTitle && <span className="text-muted">{` - ${seriesTitle}`}</span>}
                    </p>
                    {note && (
                        <p data-episode-card-meta-text className="shrink-0 whitespace-pre text-muted tabular-nums">
                            {note}
                        </p>
                    )}
                </div>
            </div>
        </div>
    )
}
