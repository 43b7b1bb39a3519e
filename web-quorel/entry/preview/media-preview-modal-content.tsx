import type { ReactNode } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { useThemeSettings } from "@/core/state/theme-settings"
import { MediaPageHeaderEntryDetails } from "@/entry/header/media-page-header-entry-details"
import { AudienceScore } from "@/entry/media/media-score"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { Skeleton } from "@/ui/feedback/skeleton"
import { cn } from "@/ui/foundation/class-names"
import { TovImage } from "@/ui/media/tov-image"

interface MediaPreviewModalContentProps {
    type: EntryType
    entry?: { media?: MangaMedia | null; listData?: EntryListData | null } | null
    entryLoading: boolean
    detailsLoading: boolean
    /** Total number of episodes or chapters. */
    progressTotal?: number | null
    /** The genres, the rankings and, for anime, the studio. */
    facts: ReactNode
    links: ReactNode
    /** The sections below the header. */
    children: ReactNode
}

/** Content of the anime and manga previews. If there is no entry, shows an empty area as high as the banner. */
export function MediaPreviewModalContent({
    type,
    entry,
    entryLoading,
    detailsLoading,
    progressTotal,
    facts,
    links,
    children,
}: MediaPreviewModalContentProps) {
    const isSmall = useThemeSettings().mediaPageBannerSize === "small"
    const height = isSmall ? "h-48 lg:h-92" : "h-48 lg:h-88 2xl:h-120"
    const { media, listData } = entry ?? {}
    if (entryLoading) return <Skeleton className={cn("w-full rounded-none", height)} />
    if (!media) return <div className={height} />
    return (
        <>
            <Banner media={media} className={height} />
            <div className="relative min-w-0 space-y-6 p-5 pt-14 lg:p-8 lg:pt-16">
                <MediaPageHeaderEntryDetails
                    media={media}
                    type={type}
                    progressTotal={progressTotal}
                    listData={listData}
                    smallerTitle
                >
                    <div className="flex flex-wrap items-center justify-center gap-2 lg:max-w-[65vw] lg:justify-start">
                        <AudienceScore meanScore={media.meanScore} badgeClass="bg-transparent px-1" />
                        {facts}
                    </div>
                </MediaPageHeaderEntryDetails>
                {links}
                {detailsLoading ? <LoadingSpinner /> : <div className="space-y-section">{children}</div>}
            </div>
        </>
    )
}

function Banner({ media, className }: { media: AnimeMedia; className: string }) {
    const picture = media.bannerImage || media.coverImage?.extraLarge
    if (!picture) return null
    return (
        <div className={cn("absolute inset-x-0 top-0 overflow-hidden", className)}>
            <TovImage src={picture} alt="" fill priority className="object-cover object-center opacity-30" />
            <div className="absolute inset-0 bg-background/70 lg:hidden" />
            <div className="fade-from-b absolute inset-x-0 bottom-0 h-3/4" />
            <div className="fade-from-l absolute inset-y-0 left-0 hidden w-1/2 lg:block" />
        </div>
    )
}
