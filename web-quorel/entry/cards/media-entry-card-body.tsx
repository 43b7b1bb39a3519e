import { HardDrive } from "lucide-react"
import type { ReactNode } from "react"
import type { MediaStatus } from "@/core/records/anime-media"
import type { ListStatus } from "@/core/records/list-entry"
import { BlurAdultContentOverlay } from "@/entry/cards/blur-adult-content-overlay"
import { MediaCardBodyBottomGradient } from "@/entry/cards/media-card-body-bottom-gradient"
import { MediaCardFadeImage } from "@/entry/cards/media-card-fade-image"
import { MediaCardLink } from "@/entry/cards/media-card-link"
import { getReleaseLook, ReleasingBadge } from "@/entry/cards/releasing-badge"
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"

export interface MediaEntryCardBodyProps {
    /** Used as the cover's alternative text, so that the link's accessible name starts with the title. */
    title?: string
    link: string
    bypassEntryPreloadBudget?: boolean
    warmEntryOnViewport?: boolean
    listStatus?: ListStatus | null
    status?: MediaStatus | null
    showProgressBar?: boolean
    progress?: number | null
    progressTotal?: number | null
    /** URL of the media's cover, not of its wide banner. */
    bannerImage: string
    isAdult?: boolean | null
    showLibraryBadge?: boolean
    blurAdultContent?: boolean
    onClick?: () => void
    hideReleasingBadge?: boolean
    /** Badges at the lower edge of the cover. */
    children?: ReactNode
}

export function MediaEntryCardBody({
    title,
    link,
    bypassEntryPreloadBudget,
    warmEntryOnViewport,
    listStatus,
    status,
    showProgressBar = false,
    progress,
    progressTotal,
    bannerImage,
    isAdult,
    showLibraryBadge = false,
    blurAdultContent = false,
    onClick,
    hideReleasingBadge = false,
    children,
}: MediaEntryCardBodyProps) {
    const isCovered = blurAdultContent && !!isAdult
    const releaseLook = hideReleasingBadge ? undefined : getReleaseLook(status)
    return (
        <MediaCardLink
            data-media-entry-card-body-link
            link={link}
            onClick={onClick}
            bypassEntryPreloadBudget={bypassEntryPreloadBudget}
            warmEntryOnViewport={warmEntryOnViewport}
            // `scroll-my-20` keeps the title below the link in view when the link is focused. `after:` makes the whole
            // card clickable.
            className="block scroll-my-20 rounded-xl focus-ring after:absolute after:inset-0"
        >
            {/* The layers of the cover, from bottom to top. */}
            <div
                data-media-entry-card-body
                className="media-entry-card__body relative isolate aspect-6/8 overflow-hidden rounded-xl bg-subtle picture-edge"
            >
                <MediaCardFadeImage
                    data-media-entry-card-body-image
                    src={bannerImage}
                    alt={title ?? ""}
                    loadedClassName={cn(
                        "motion-safe:group-hover/media-entry-card:scale-110",
                        isCovered ? "opacity-80" : "opacity-100",
                    )}
                />
                {showLibraryBadge && (
                    <Badge
                        data-media-entry-card-body-library-badge
                        role="img"
                        aria-label="In your library"
                        intent="warning-solid"
                        size="lg"
                        tag
                        leftIcon={<HardDrive aria-hidden="true" />}
                        className="absolute top-0 left-0 rounded-none rounded-br-lg bg-amber-600 px-2"
                    />
                )}
                {showProgressBar && !!progress && !!progressTotal && (
                    <div
                        data-media-entry-card-body-progress-bar-container
                        className={cn(
                            "absolute inset-x-0 top-0 h-1 bg-black/45",
                            listStatus === "COMPLETED" && "hidden",
                        )}
                    >
                        <div
                            data-media-entry-card-body-progress-bar
                            className={cn("h-full", listStatus === "CURRENT" ? "bg-brand" : "bg-gray-300")}
                            style={{ width: `${Math.ceil((progress / progressTotal) * 100)}%` }}
                        />
                    </div>
                )}
                {isCovered && <BlurAdultContentOverlay data-media-entry-card-body-blur-adult-content-overlay />}
                <MediaCardBodyBottomGradient />
                {releaseLook && (
                    <div data-media-entry-card-body-releasing-badge-container className="absolute top-3 right-2">
                        <ReleasingBadge look={releaseLook} />
                    </div>
                )}
                {children}
            </div>
        </MediaCardLink>
    )
}
