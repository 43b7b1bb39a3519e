import { useSetAtom, useStore } from "jotai"
import { lazy, memo, type ReactNode } from "react"
import { prefetchEntryFromHref } from "@/core/navigation/entry-prefetcher"
import type { EntryLibraryData } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { isIntentPreloadMode, navigationPreloadModeAtom } from "@/core/state/navigation-preload"
import { serverStatusAtom } from "@/core/state/server-status"
import { mediaEntryCardHoveredMediaIdAtom } from "@/entry/cards/hovered-card"
import {
    AnimeEntryCardUnwatchedBadge,
    MangaEntryCardUnreadBadge,
    MediaEntryScoreBadge,
    MissingEpisodesBadge,
} from "@/entry/cards/media-entry-card-badges"
import { MediaEntryCardBody } from "@/entry/cards/media-entry-card-body"
import { MediaEntryCardContainer, MediaEntryCardOverlay } from "@/entry/cards/media-entry-card-container"
import { MediaEntryCardHoverPopup } from "@/entry/cards/media-entry-card-hover-popup"
import { MediaEntryCardTitleSection } from "@/entry/cards/media-entry-card-title-section"
import { type MediaEntryCardValues, useMediaEntryCardValues } from "@/entry/cards/media-entry-card-values"
import { MediaEntryProgressBadge } from "@/entry/cards/media-entry-progress-badge"
import { useCardMenu } from "@/entry/cards/use-card-menu"
import { useCardPopup } from "@/entry/cards/use-card-popup"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"

/** Loads when the first popup opens, so that pages with cards load less code. */
const MediaEntryCardPopup = lazy(async () => ({
    default: (await import("@/entry/cards/media-entry-card-popup")).MediaEntryCardPopup,
}))

const MediaEntryCardMenu = lazy(async () => ({
    default: (await import("@/entry/cards/media-entry-card-menu")).MediaEntryCardMenu,
}))

export interface MediaEntryCardProps {
    media: AnimeMedia | MangaMedia | null | undefined
    type: EntryType
    /** The user's list entry. Defaults to the one in the loaded lists. */
    listData?: EntryListData | null
    /** Data about an anime in the local library. Defaults to the library collection's data. */
    libraryData?: EntryLibraryData | null
    /** Data about an anime in the Covena host's library. */
    covenaLibraryData?: EntryLibraryData | null
    /** Displayed at the top of the card, over the cover. */
    overlay?: ReactNode
    showTrailer?: boolean
    showLibraryBadge?: boolean
    withAudienceScore?: boolean
    hideUnseenCountBadge?: boolean
    hideAnilistEntryEditButton?: boolean
    hideReleasingBadge?: boolean
    /** Called instead of opening the media's page. */
    onClick?: () => void
    containerClassName?: string
}

export const MediaEntryCard = memo(function MediaEntryCard({ media, ...rest }: MediaEntryCardProps) {
    // The key resets the card when its media changes, so that no image or open popup of the previous media remains.
    return media ? <MediaCard key={media.id} media={media} {...rest} /> : null
})

function MediaCard({
    media,
    type,
    listData: ownListData,
    libraryData: ownLibraryData,
    covenaLibraryData,
    overlay,
    showTrailer = false,
    showLibraryBadge = false,
    withAudienceScore = true,
    hideUnseenCountBadge = false,
    hideAnilistEntryEditButton = false,
    hideReleasingBadge = false,
    onClick,
    containerClassName,
}: MediaEntryCardProps & { media: MangaMedia }) {
    const values = useMediaEntryCardValues({
        media,
        type,
        listData: ownListData,
        libraryData: ownLibraryData,
        showLibraryBadge,
    })
    const { listData, link, bypassEntryPreloadBudget } = values
    const store = useStore()
    const setHoveredMediaId = useSetAtom(mediaEntryCardHoveredMediaIdAtom)
    const popup = useCardPopup(() => {
        const isSimulatedUser = store.get(serverStatusAtom)?.user?.isSimulated === true
        if (onClick || !isIntentPreloadMode(store.get(navigationPreloadModeAtom), isSimulatedUser)) return
        prefetchEntryFromHref(link, { bypassBudget: bypassEntryPreloadBudget })
    })
    const menu = useCardMenu()
    const title = media.title?.userPreferred ?? ""

    return (
        <MediaEntryCardContainer
            data-media-id={media.id}
            data-media-mal-id={media.idMal}
            data-media-type={type}
            data-list-data={listData && JSON.stringify(listData)}
            className={containerClassName}
            {...popup.cardProps}
            {...menu.cardProps}
        >
            <MediaEntryCardOverlay overlay={overlay} />
            <MediaEntryCardHoverPopup
                shouldRenderPopup={popup.isOpen}
                onMouseEnter={() => setHoveredMediaId(media.id ?? undefined)}
                onMouseLeave={() => setHoveredMediaId(undefined)}
            >
                <ErrorBoundary fallback={Nothing}>
                    <MediaEntryCardPopup
                        media={media}
                        type={type}
                        values={values}
                        showTrailer={showTrailer}
                        withAudienceScore={withAudienceScore}
                        hideAnilistEntryEditButton={hideAnilistEntryEditButton}
                        onClick={onClick}
                    />
                </ErrorBoundary>
            </MediaEntryCardHoverPopup>
            <MediaEntryCardBody
                title={title}
                link={link}
                bypassEntryPreloadBudget={bypassEntryPreloadBudget}
                warmEntryOnViewport={values.warmEntryOnViewport}
                listStatus={listData?.status}
                status={media.status}
                showProgressBar={values.showProgressBar}
                progress={listData?.progress}
                progressTotal={values.progressTotal}
                bannerImage={media.coverImage?.extraLarge ?? ""}
                isAdult={media.isAdult}
                showLibraryBadge={values.showLibraryBadge}
                blurAdultContent={values.blurAdultContent}
                onClick={onClick}
                hideReleasingBadge={hideReleasingBadge}
            >
                <CoverBadges
                    media={media}
                    type={type}
                    values={values}
                    covenaLibraryData={covenaLibraryData}
                    hideUnseenCountBadge={hideUnseenCountBadge}
                />
            </MediaEntryCardBody>
            <MediaEntryCardTitleSection title={title} season={media.season} year={values.year} />
            {menu.point && (
                <ErrorBoundary fallback={Nothing} resetKey={menu.point}>
                    <MediaEntryCardMenu
                        point={menu.point}
                        media={media}
                        type={type}
                        isOffline={values.isOffline}
                        listData={listData}
                        libraryData={values.libraryData}
                        covenaLibraryData={covenaLibraryData}
                    />
                </ErrorBoundary>
            )}
        </MediaEntryCardContainer>
    )
}

function Nothing() {
    return null
}

interface CoverBadgesProps extends Pick<MediaEntryCardProps, "type" | "covenaLibraryData" | "hideUnseenCountBadge"> {
    media: MangaMedia
    values: MediaEntryCardValues
}

function CoverBadges({ media, type, values, covenaLibraryData, hideUnseenCountBadge }: CoverBadgesProps) {
    const { listData, libraryData, progressTotal, hasMissingEpisodes } = values
    const progress = listData?.progress ?? 0
    const isWatching = listData?.status === "CURRENT" || listData?.status === "REPEATING"
    return (
        <>
            <div data-media-entry-card-body-progress-badge-container className="absolute bottom-0 left-0">
                <MediaEntryProgressBadge
                    progress={listData?.progress}
                    progressTotal={progressTotal}
                    forceShowTotal={type === "manga"}
                    top={
                        hideUnseenCountBadge ? undefined : type === "manga" ? (
                            <MangaEntryCardUnreadBadge mediaId={media.id} progress={progress} />
                        ) : isWatching ? (
                            <AnimeEntryCardUnwatchedBadge
                                media={media}
                                progress={progress}
                                libraryData={libraryData}
                                covenaLibraryData={covenaLibraryData}
                            />
                        ) : undefined
                    }
                />
            </div>
            <MediaEntryScoreBadge score={listData?.score} />
            {hasMissingEpisodes && (
                <div
                    data-media-entry-card-body-missing-episodes-badge-container
                    className="absolute inset-x-0 bottom-0 flex justify-center"
                >
                    <MissingEpisodesBadge />
                </div>
            )}
        </>
    )
}
