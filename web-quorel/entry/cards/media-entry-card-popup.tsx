import { BookOpen, Play } from "lucide-react"
import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { useServerStatus } from "@/core/state/server-status"
import { MediaCardLink } from "@/entry/cards/media-card-link"
import {
    MediaEntryCardHoverPopupBody,
    MediaEntryCardHoverPopupFooter,
} from "@/entry/cards/media-entry-card-hover-popup"
import { MediaEntryCardHoverPopupBanner } from "@/entry/cards/media-entry-card-hover-popup-banner"
import { MediaEntryCardHoverPopupTitleSection } from "@/entry/cards/media-entry-card-hover-popup-title-section"
import type { MediaEntryCardValues } from "@/entry/cards/media-entry-card-values"
import { AnimeEntryCardNextAiring } from "@/entry/cards/next-airing"
import { ToggleLockFilesButton } from "@/entry/files/toggle-lock-files-button"
import { AnilistMediaEntryModal } from "@/entry/media/anilist-media-entry-modal"
import { capitalizeWord } from "@/entry/media/media-labels"
import { AudienceScore } from "@/entry/media/media-score"
import { getPlayableTrailerId } from "@/entry/media/trailer-embed"
import { usePlayNextEpisode } from "@/playback/start/use-play-next-episode"
import { Button } from "@/ui/feedback/button"

export interface MediaEntryCardPopupProps {
    media: MangaMedia
    type: EntryType
    values: MediaEntryCardValues
    showTrailer: boolean
    withAudienceScore: boolean
    hideAnilistEntryEditButton: boolean
    onClick?: () => void
}

export function MediaEntryCardPopup({
    media,
    type,
    values,
    showTrailer,
    withAudienceScore,
    hideAnilistEntryEditButton,
    onClick,
}: MediaEntryCardPopupProps) {
    const { disableAnimeCardTrailers } = useServerStatus()?.settings?.library ?? {}
    const { listData, libraryData, progressTotal } = values
    const mediaId = media.id ?? 0
    const links = { link: values.link, bypassEntryPreloadBudget: values.bypassEntryPreloadBudget, onClick }

    return (
        <>
            <MediaEntryCardHoverPopupBody>
                <MediaEntryCardHoverPopupBanner
                    {...links}
                    mediaId={mediaId}
                    trailerId={getPlayableTrailerId(media.trailer)}
                    showTrailer={showTrailer && !libraryData && !media.isAdult}
                    disableAnimeCardTrailers={disableAnimeCardTrailers}
                    showProgressBar={values.showProgressBar}
                    progress={listData?.progress}
                    progressTotal={progressTotal}
                    forceShowProgress={type === "anime" && !!progressTotal}
                    bannerImage={media.bannerImage || media.coverImage?.extraLarge}
                    isAdult={media.isAdult}
                    blurAdultContent={values.blurAdultContent}
                    listStatus={listData?.status}
                    status={media.status}
                />
                <div className="flex flex-col gap-2.5 px-3.5">
                    <MediaEntryCardHoverPopupTitleSection
                        {...links}
                        title={media.title?.userPreferred ?? ""}
                        allTitles={media.title}
                        year={values.year}
                        season={media.season}
                        format={media.format}
                    />
                    <OpenButton {...links} type={type} mediaId={mediaId} listData={listData} />
                    {type === "anime" && <AnimeEntryCardNextAiring nextAiring={media.nextAiringEpisode} />}
                    {listData?.status && listData.status !== "CURRENT" && (
                        <p className="text-center text-[0.8125rem] text-muted">{capitalizeWord(listData.status)}</p>
                    )}
                </div>
            </MediaEntryCardHoverPopupBody>
            <MediaEntryCardHoverPopupFooter className="p-3">
                {libraryData && (
                    <ToggleLockFilesButton mediaId={mediaId} allFilesLocked={libraryData.allFilesLocked === true} />
                )}
                {!hideAnilistEntryEditButton && (
                    <AnilistMediaEntryModal listData={listData} media={media} type={type} forceModal />
                )}
                {withAudienceScore && (
                    <div className="ml-auto">
                        <AudienceScore meanScore={media.meanScore} badgeClass="bg-transparent px-1" />
                    </div>
                )}
            </MediaEntryCardHoverPopupFooter>
        </>
    )
}

interface OpenButtonProps extends Pick<MediaEntryCardValues, "link" | "bypassEntryPreloadBudget" | "listData"> {
    type: EntryType
    mediaId: number
    onClick?: () => void
}

/** Not focusable, because keyboard users can open the media's page with the card's link. */
function OpenButton({ type, mediaId, listData, ...link }: OpenButtonProps) {
    const playNextEpisode = usePlayNextEpisode()
    const isUnderWay = !!listData?.progress && (listData.status === "CURRENT" || listData.status === "PAUSED")

    if (type === "anime") {
        return (
            <Button
                size="sm"
                tabIndex={-1}
                leftIcon={<Play className="fill-current" />}
                className="relative w-full"
                onClick={() => playNextEpisode(mediaId)}
            >
                {isUnderWay ? "Continue" : "Watch"}
            </Button>
        )
    }
    return (
        <MediaCardLink {...link} tabIndex={-1} className="relative">
            <Button size="sm" tabIndex={-1} leftIcon={<BookOpen />} className="w-full">
                {isUnderWay ? "Continue" : "Start Reading"}
            </Button>
        </MediaCardLink>
    )
}
