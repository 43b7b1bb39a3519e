import { addSeconds, isFuture } from "date-fns"
import { useGetUpcomingEpisodes } from "@/core/api/anime-entries"
import { getEntryAddress } from "@/core/navigation/entry-address"
import { useRouter } from "@/core/navigation/router"
import type { UpcomingEpisode } from "@/core/records/anime-entry"
import { useThemeSettings } from "@/core/state/theme-settings"
import { EpisodeCard } from "@/entry/episodes/episode-card"
import { EpisodeCarousel } from "@/entry/episodes/episode-carousel"
import { hidesAnimeSpoilers } from "@/entry/episodes/spoiler-hiding"
import { getAiringDate } from "@/entry/media/airing-date"
import { formatRelativeTime } from "@/ui/dates/format-relative-time"
import { useTimedRerender } from "@/ui/dates/use-today"
import { AppLayoutStack } from "@/ui/layout/app-layout"
import { UPCOMING_EPISODE_CLASS, UpcomingEpisodesPlaceholder } from "./upcoming-episodes-placeholder"

/** A carousel of upcoming episodes, in the server's order. */
export function UpcomingEpisodes() {
    useTimedRerender()
    const { data, dataUpdatedAt, isLoading } = useGetUpcomingEpisodes()
    if (isLoading) return <UpcomingEpisodesPlaceholder />
    // The list may still contain episodes that have aired since it was loaded.
    const upcoming = (data?.episodes ?? [])
        .map((episode) => ({ episode, airsAt: findAiringDate(episode, dataUpdatedAt) }))
        .filter(({ airsAt }) => !airsAt || isFuture(airsAt))
    if (upcoming.length === 0) return null
    return (
        <AppLayoutStack>
            <div>
                <h2 className="font-semibold text-2xl">Upcoming episodes</h2>
                <p className="text-muted text-sm">Based on your anime list</p>
            </div>
            <EpisodeCarousel aria-label="Upcoming episodes" autoScroll slideClass={UPCOMING_EPISODE_CLASS}>
                {upcoming.map(({ episode, airsAt }) => (
                    <UpcomingEpisodeCard
                        key={`${episode.mediaId}-${episode.episodeNumber}`}
                        episode={episode}
                        airsAt={airsAt}
                    />
                ))}
            </EpisodeCarousel>
        </AppLayoutStack>
    )
}

function findAiringDate({ episodeNumber, timeUntilAiring, baseAnime }: UpcomingEpisode, receivedAt: number) {
    const { nextAiringEpisode } = baseAnime ?? {}
    if (nextAiringEpisode?.episode === episodeNumber) return getAiringDate(nextAiringEpisode)
    return typeof timeUntilAiring === "number" ? addSeconds(receivedAt, timeUntilAiring) : undefined
}

function UpcomingEpisodeCard({ episode, airsAt }: { episode: UpcomingEpisode; airsAt: Date | undefined }) {
    const router = useRouter()
    const theme = useThemeSettings()
    const { mediaId, episodeNumber, baseAnime, episodeMetadata } = episode
    const { bannerImage, coverImage } = baseAnime ?? {}
    const title = baseAnime?.title?.userPreferred
    return (
        <EpisodeCard
            image={episodeMetadata?.image || bannerImage || coverImage?.large}
            spoilerSafeImage={bannerImage || coverImage?.extraLarge || coverImage?.large}
            topTitle={title}
            title={typeof episodeNumber === "number" ? `Episode ${episodeNumber}` : undefined}
            meta={formatRelativeTime(airsAt)}
            isAdult={baseAnime?.isAdult}
            spoilerMode="replace"
            spoilerActive={hidesAnimeSpoilers(theme)}
            imageClass="brightness-50"
            actionIcon={null}
            anime={{ id: mediaId, image: coverImage?.large, title }}
            onClick={() => router.push(getEntryAddress("anime", mediaId))}
        />
    )
}
