import type { MediaSeason } from "@/core/records/anime-media"
import { getSeasonLabel } from "@/entry/media/media-labels"
import { languageOf } from "@/ui/media/media-text"

export interface MediaEntryCardTitleSectionProps {
    title: string
    season?: MediaSeason | null
    year?: number | null
}

/** Has the same height for short and long titles, so that all rows of a grid are equally high. */
export function MediaEntryCardTitleSection({ title, season, year }: MediaEntryCardTitleSectionProps) {
    return (
        <div data-media-entry-card-title-section className="min-h-15.5 space-y-0.5 px-0.5">
            <p
                data-media-entry-card-title-section-title
                lang={languageOf(title)}
                dir="auto"
                className="line-clamp-2 font-semibold text-[0.9375rem] text-gray-50 leading-5 transition-colors group-hover/media-entry-card:text-white"
            >
                {title}
            </p>
            {(season || year) && (
                <p data-media-entry-card-title-section-year-season className="text-[0.8125rem] text-muted leading-5">
                    {getSeasonLabel(season, year)}
                </p>
            )}
        </div>
    )
}
