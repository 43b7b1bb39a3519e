import { TriangleAlert } from "lucide-react"
import type { ReactNode } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import type { SpoilerState } from "@/entry/episodes/spoiler-hiding"
import { cn } from "@/ui/foundation/class-names"
import { languageOf, withApostrophes } from "@/ui/media/media-text"

interface EpisodeGridItemTextsProps {
    spoiler: SpoilerState
    title: string | null | undefined
    episodeTitle: string | null | undefined
    description: string | null | undefined
    fileName: string | null | undefined
    /** In minutes. */
    length: number | null | undefined
    isSelected: boolean
    isInvalid: boolean | null
    episodeTitleClassName: string | undefined
    /** Displayed below the text. */
    children: ReactNode
}

export function EpisodeGridItemTexts({
    spoiler,
    title,
    episodeTitle,
    description,
    fileName,
    length,
    isSelected,
    isInvalid,
    episodeTitleClassName,
    children,
}: EpisodeGridItemTextsProps) {
    const theme = useThemeSettings()
    return (
        <div data-episode-grid-item-content className="min-w-0 flex-1 space-y-1">
            {isInvalid && (
                <p data-episode-grid-item-invalid-metadata className="flex items-center gap-1.5 text-danger text-sm">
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
    )
}
