import { CalendarDays } from "lucide-react"
import { toComparable } from "@/core/browser/comparable-text"
import type { MediaFormat, MediaSeason, MediaTitle } from "@/core/records/anime-media"
import { MediaCardLink } from "@/entry/cards/media-card-link"
import { getSeasonLabel, getUnusualFormat } from "@/entry/media/media-labels"
import { languageOf } from "@/ui/media/media-text"

export interface MediaEntryCardHoverPopupTitleSectionProps {
    link: string
    bypassEntryPreloadBudget?: boolean
    title: string
    allTitles?: MediaTitle | null
    season?: MediaSeason | null
    year?: number | null
    format?: MediaFormat | null
    onClick?: () => void
    onHover?: () => void
    onHoverLeave?: () => void
}

export function MediaEntryCardHoverPopupTitleSection({
    link,
    bypassEntryPreloadBudget,
    title,
    allTitles,
    season,
    year,
    format,
    onClick,
    onHover,
    onHoverLeave,
}: MediaEntryCardHoverPopupTitleSectionProps) {
    const otherTitle = getOtherTitle(title, allTitles)
    return (
        <div className="space-y-1 text-center">
            {/* biome-ignore lint/a11y/noStaticElementInteractions: only detects hovering */}
            <div data-media-entry-card-hover-popup-title onMouseEnter={onHover} onMouseLeave={onHoverLeave}>
                <MediaCardLink
                    link={link}
                    onClick={onClick}
                    bypassEntryPreloadBudget={bypassEntryPreloadBudget}
                    lang={languageOf(title)}
                    className="line-clamp-2 text-balance rounded-sm font-semibold text-[0.9375rem] leading-5 focus-ring"
                >
                    {title}
                </MediaCardLink>
            </div>
            {otherTitle && (
                <p lang={languageOf(otherTitle)} className="truncate text-muted text-xs">
                    {otherTitle}
                </p>
            )}
            {year && (
                <p
                    data-media-entry-card-hover-popup-title-section-year-season
                    className="flex items-center justify-center gap-1.5 text-[0.8125rem] text-muted"
                >
                    <CalendarDays aria-hidden="true" className="size-3.5" />
                    {[getSeasonLabel(season, year), getUnusualFormat(format)].filter(Boolean).join(" - ")}
                </p>
            )}
        </div>
    )
}

/**
 * Returns the romaji title if it exists and `title` is the English title, otherwise the English title. Undefined if the
 * romaji and English titles are the same.
 */
function getOtherTitle(title: string, allTitles: MediaTitle | null | undefined): string | null | undefined {
    const { english, romaji } = allTitles ?? {}
    if (isSameText(english, romaji)) return undefined
    return romaji && isSameText(title, english) ? romaji : english
}

function isSameText(one: string | null | undefined, other: string | null | undefined): boolean {
    return toComparable(one) === toComparable(other)
}
