/*
 * Lays out the cover, titles, list state, date and description of an anime or manga. The media
 * supplies the titles, cover and date, while the user's own data comes separately in `listData`
 * and is passed on to the badges, the status and the dialog for editing the entry. The cover and
 * the additional titles are left out if they have nothing to show.
 */
import { type ReactNode, useRef } from "react"
import { toComparable } from "@/core/browser/comparable-text"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { useThemeSettings } from "@/core/state/theme-settings"
import { AnilistMediaEntryModal } from "@/entry/media/anilist-media-entry-modal"
import { WordRevealText } from "@/ui/feedback/word-reveal-text"
import { cn } from "@/ui/foundation/class-names"
import { useScrollStyle } from "@/ui/foundation/use-scroll"
import { languageOf } from "@/ui/media/media-text"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"
import { MediaPageHeaderDate } from "./media-page-header-date"
import { MediaPageHeaderDescription } from "./media-page-header-description"
import { MediaPageHeaderListBadges, MediaPageHeaderListStatus } from "./media-page-header-list-state"

export interface MediaPageHeaderEntryDetailsProps {
    media: AnimeMedia | MangaMedia
    /**
     * Has to match `media`: it selects the wording of the list status, such as "Watching" or
     * "Reading", and is passed to the entry dialog.
     */
    type: EntryType
    /** Total number of episodes or chapters. */
    progressTotal?: number | null
    /**
     * May be missing. The progress badge then shows 0, and the list status renders nothing.
     */
    listData?: EntryListData | null
    /** For dialogs, where the title isn't the page's main heading. */
    smallerTitle?: boolean
    /** Displayed above the description. */
    children?: ReactNode
    /** Displayed below the description. */
    after?: ReactNode
}

/**
 * `smallerTitle` changes the heading level as well as the size, so that a dialog doesn't add a
 * second main heading to the page.
 */
export function MediaPageHeaderEntryDetails({
    media,
    type,
    progressTotal,
    listData,
    smallerTitle = false,
    children,
    after,
}: MediaPageHeaderEntryDetailsProps) {
    const isSmall = useThemeSettings().mediaPageBannerSize === "small"
    // `||` also skips an empty address, which `??` would keep. If both sizes are missing, the
    // cover is left out and the text takes the whole row.
    const cover = media.coverImage?.extraLarge || media.coverImage?.large
    // The title the user prefers is the heading. The English and romaji titles appear below it
    // where they differ from it, so a user who prefers romaji sees the English one as the second
    // title.
    const title = media.title?.userPreferred
    return (
        <div
            data-media-page-header-entry-details
            className="flex flex-col items-center gap-6 lg:flex-row lg:items-start lg:gap-8"
        >
            {cover && <Cover image={cover} isSmall={isSmall} />}
            <div
                data-media-page-header-entry-details-content
                className="w-full min-w-0 space-y-4 text-center lg:max-w-164 lg:flex-1 lg:pt-1 lg:text-start"
            >
                <div data-media-page-header-entry-details-title-container className="space-y-1.5">
                    <WordRevealText
                        role="heading"
                        aria-level={smallerTitle ? 2 : 1}
                        lang={languageOf(title)}
                        words={title ?? ""}
                        className={cn(
                            "line-clamp-2 text-balance [overflow-wrap:anywhere]",
                            smallerTitle ? "text-3xl xl:text-4xl" : "text-3xl lg:text-4xl xl:text-5xl",
                        )}
                    />
                    <OtherTitle title={media.title?.english} mainTitle={title} />
                    <OtherTitle title={media.title?.romaji} mainTitle={title} />
                </div>
                <div
                    data-media-page-header-entry-details-more-info
                    className="flex flex-wrap items-center justify-center gap-3 font-medium text-[0.9375rem] lg:justify-start"
                >
                    <MediaPageHeaderListBadges
                        score={listData?.score}
                        progress={listData?.progress}
                        progressTotal={progressTotal}
                    />
                    <AnilistMediaEntryModal listData={listData ?? null} media={media} type={type} />
                    <MediaPageHeaderListStatus listData={listData} type={type} />
                    <MediaPageHeaderDate startDate={media.startDate} season={media.season} status={media.status} />
                </div>
                {children}
                <MediaPageHeaderDescription description={media.description} />
                {after}
            </div>
        </div>
    )
}

interface OtherTitleProps {
    title?: string | null
    mainTitle?: string | null
}

function OtherTitle({ title, mainTitle }: OtherTitleProps) {
    // Compares the texts in the form that `toComparable` gives them, so that a title isn't
    // repeated when it matches the main one in that form. A missing or empty title renders
    // nothing.
    if (!title || toComparable(title) === toComparable(mainTitle)) return null
    return (
        <p lang={languageOf(title)} className="truncate text-gray-100 lg:text-lg">
            {title}
        </p>
    )
}

/**
 * A component of its own, so the scroll effect is set up just when there is a cover. The container
 * clips its content, which keeps the enlarged picture within the rounded frame.
 */
function Cover({ image, isSmall }: { image: string; isSmall: boolean }) {
    const picture = useRef<HTMLImageElement>(null)
    // Enlarges the picture while the page scrolls: 100px gives 1.02, and from 250px on it stays at
    // 1.05. With reduced motion, the important `scale-none!` class overrides this inline style.
    useScrollStyle(picture, "scale", (scrollTop) => String(Math.min(1 + scrollTop * 0.0002, 1.05)))
    return (
        <div
            data-media-page-header-entry-details-cover-image-container
            className={cn(
                "fade-in relative aspect-6/8 w-full max-w-[150px] shrink-0 animate-in overflow-hidden rounded-xl bg-subtle shadow-picture duration-150 picture-edge",
                isSmall ? "sm:max-w-[195px] lg:-top-1 lg:max-w-[220px]" : "sm:max-w-[200px] lg:max-w-[270px]",
            )}
        >
            <TovImage
                ref={picture}
                data-media-page-header-entry-details-cover-image
                src={image}
                alt="cover image"
                fill
                priority
                placeholder={shimmerPlaceholder(700, 475)}
                className="object-cover transition-[scale] duration-150 ease-out motion-safe:starting:scale-110! motion-reduce:scale-none!"
            />
        </div>
    )
}
