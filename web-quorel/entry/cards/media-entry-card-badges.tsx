import { useAtomValue } from "jotai"
import { BookOpen, CircleAlert, Play } from "lucide-react"
import type { ReactNode } from "react"
import type { EntryLibraryData } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import { useThemeSettings } from "@/core/state/theme-settings"
import { UserScore } from "@/entry/media/media-score"
import { getCurrentEpisodeCount } from "@/library/collection/media-counts"
import { mangaLibraryChapterInfoAtom } from "@/manga/preferences/manga-library-chapter-info"
import { getMangaUnreadChapterCount } from "@/manga/preferences/manga-unread-chapter-count"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"

interface UnwatchedBadgeProps {
    media: AnimeMedia
    progress: number
    libraryData?: EntryLibraryData | null
    covenaLibraryData?: EntryLibraryData | null
}

/** Shows how many available episodes the user hasn't watched. */
export function AnimeEntryCardUnwatchedBadge(props: UnwatchedBadgeProps) {
    const { showAnimeUnwatchedCount } = useThemeSettings()
    const unwatched = showAnimeUnwatchedCount ? countUnwatched(props) : 0
    if (unwatched <= 0) return null
    return (
        <span data-anime-entry-card-unwatched-badge-container className="flex">
            <WaitingCount
                data-anime-entry-card-unwatched-badge
                title="Unwatched episodes"
                icon={<Play aria-hidden="true" className="size-3 fill-current" />}
            >
                {unwatched}
            </WaitingCount>
        </span>
    )
}

function countUnwatched({ media, progress, libraryData, covenaLibraryData }: UnwatchedBadgeProps): number {
    if (covenaLibraryData?.mainFileCount || libraryData?.mainFileCount) {
        return covenaLibraryData?.unwatchedCount ?? libraryData?.unwatchedCount ?? 0
    }
    return getCurrentEpisodeCount(media) - progress
}

export function MangaEntryCardUnreadBadge({
    mediaId,
    progress,
}: {
    mediaId: number | null | undefined
    progress: number
}) {
    const { showMangaUnreadCount } = useThemeSettings()
    const chapterInfo = useAtomValue(mangaLibraryChapterInfoAtom)
    if (!showMangaUnreadCount) return null

    const { latestChapterNumbers, storedProviders, storedFilters } = chapterInfo
    const { known, unread } = getMangaUnreadChapterCount(
        mediaId,
        progress,
        latestChapterNumbers,
        storedProviders,
        storedFilters,
    )
    if (!known || unread <= 0) return null
    return (
        <span data-manga-entry-card-unread-badge-container className="flex">
            <WaitingCount
                data-manga-entry-card-unread-badge
                title="Unread chapters"
                icon={<BookOpen aria-hidden="true" className="size-3" />}
            >
                {unread}
            </WaitingCount>
        </span>
    )
}

function WaitingCount({ icon, ...rest }: BadgeProps & { icon: ReactNode }) {
    return (
        <Badge
            {...rest}
            intent="unstyled"
            leftIcon={icon}
            className="h-5 gap-1 border-none px-0 text-brand-200 text-xs"
        />
    )
}

export function MediaEntryScoreBadge({ score }: { score: number | null | undefined }) {
    if (!score) return null
    return (
        <div data-media-entry-card-body-score-badge-container className="absolute right-0 bottom-0">
            <UserScore
                data-media-entry-score-badge
                score={score}
                className="rounded-none rounded-tl-lg border-none px-2.5"
            />
        </div>
    )
}

/** Pulses only a few times, because an endless animation would keep the browser painting. */
export function MissingEpisodesBadge() {
    return (
        <Badge
            role="img"
            aria-label="Episodes are missing"
            intent="unstyled"
            size="lg"
            leftIcon={<CircleAlert aria-hidden="true" />}
            className="rounded-b-none rounded-t-lg border-none bg-gray-950/90 px-2 text-orange-300 in-data-page-scrolling:animate-none! motion-safe:animate-notice"
        />
    )
}
