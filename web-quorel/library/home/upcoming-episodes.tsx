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
import { useToday } from "@/ui/dates/use-today"
import { AppLayoutStack } from "@/ui/layout/app-layout"
import { UPCOMING_EPISODE_CLASS, UpcomingEpisodesSpace } from "./upcoming-episodes-space"

/** A carousel of what airs next, in the server's order. */
export function UpcomingEpisodes() {
    useToday()
    const { data, dataUpdatedAt, isLoading } = useGetUpcomingEpisodes()
    if (isLoading) return <UpcomingEpisodesSpace />
    if (!data?.episodes?.length) return null
    return (
        <AppLayoutStack>
            <div>
                <h2 className="font-semibold text-2xl">Upcoming episodes</h2>
                <p className="text-muted text-sm">Based on your anime list</p>
            </div>
            <EpisodeCarousel aria-label="Upcoming episodes" autoScroll slideClass={UPCOMING_EPISODE_CLASS}>
                {data.episodes.map((episode) => (
                    <UpcomingEpisodeCard
                        key={`${episode.mediaId}-${episode.episodeNumber}`}
                        episode={episode}
                        receivedAt={dataUpdatedAt}
                    />
                ))}
            </EpisodeCarousel>
        </AppLayoutStack>
    )
}

function UpcomingEpisodeCard({ episode, receivedAt }: { episode: UpcomingEpisode; receivedAt: number }) {
    const router = useRouter()
    const theme = useThemeSettings()
    const { mediaId, episodeNumber, timeUntilAiring, baseAnime, episodeMetadata } = episode
    const { bannerImage, coverImage, nextAiringEpisode } = baseAnime ?? {}
    const airing =
        nextAiringEpisode?.episode === episodeNumber
            ? nextAiringEpisode
            : { airingAt: receivedAt / 1000 + (timeUntilAiring ?? 0) }
    const title = baseAnime?.title?.userPreferred
    return (
        <EpisodeCard
            image={episodeMetadata?.image || bannerImage || coverImage?.large}
            spoilerSafeImage={bannerImage || coverImage?.extraLarge || coverImage?.large}
            topTitle={title}
            title={typeof episodeNumber === "number" ? `Episode ${episodeNumber}` : undefined}
            meta={formatRelativeTime(getAiringDate(airing))}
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
