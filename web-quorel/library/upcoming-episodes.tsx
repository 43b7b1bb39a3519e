import { addSeconds } from "date-fns"
import { useGetUpcomingEpisodes } from "@/core/api/anime-entries"
import { useRouter } from "@/core/navigation/router"
import type { UpcomingEpisode } from "@/core/records/anime-entry"
import { useThemeSettings } from "@/core/state/theme-settings"
import { EpisodeCard } from "@/entry/episode-card"
import { EpisodeCarousel } from "@/entry/episode-carousel"
import { formatRelativeTime } from "@/entry/format-relative-time"
import { hidesAnimeSpoilers } from "@/entry/spoiler-hiding"
import { cn } from "@/ui/foundation/class-names"
import { AppLayoutStack } from "@/ui/layout/app-layout"

const SLIDE_CLASS = "md:basis-1/2 lg:basis-1/3 2xl:basis-1/4 3xl:basis-1/5"

/** A carousel of what airs next, in the server's order. */
export function UpcomingEpisodes() {
    const { data, isLoading } = useGetUpcomingEpisodes()
    if (isLoading) return <UpcomingEpisodesSpace />
    if (!data?.episodes?.length) return null
    return (
        <AppLayoutStack>
            <div>
                <h2 className="font-semibold text-2xl">Upcoming episodes</h2>
                <p className="text-muted text-sm">Based on your anime list</p>
            </div>
            <EpisodeCarousel autoScroll slideClass={SLIDE_CLASS}>
                {data.episodes.map((episode) => (
                    <UpcomingEpisodeCard key={`${episode.mediaId}-${episode.episodeNumber}`} episode={episode} />
                ))}
            </EpisodeCarousel>
        </AppLayoutStack>
    )
}

/** Nothing to see, but as high as the carousel, which then pushes nothing away. */
function UpcomingEpisodesSpace() {
    return (
        <div aria-hidden="true" className="-ml-4 flex">
            <div className={cn("shrink-0 basis-full pb-29.5 pl-4", SLIDE_CLASS)}>
                <div className="aspect-2/1" />
            </div>
        </div>
    )
}

function UpcomingEpisodeCard({ episode }: { episode: UpcomingEpisode }) {
    const router = useRouter()
    const theme = useThemeSettings()
    const { mediaId, episodeNumber, timeUntilAiring, baseAnime, episodeMetadata } = episode
    const { bannerImage, coverImage } = baseAnime ?? {}
    const title = baseAnime?.title?.userPreferred
    return (
        <EpisodeCard
            image={episodeMetadata?.image || bannerImage || coverImage?.large}
            spoilerSafeImage={bannerImage || coverImage?.extraLarge || coverImage?.large}
            topTitle={title}
            title={`Episode ${episodeNumber}`}
            meta={formatRelativeTime(addSeconds(new Date(), timeUntilAiring ?? 0))}
            isAdult={baseAnime?.isAdult}
            spoilerMode="replace"
            spoilerActive={hidesAnimeSpoilers(theme)}
            imageClass="brightness-50"
            actionIcon={null}
            anime={{ id: mediaId, image: coverImage?.large, title }}
            onClick={() => router.push(`/entry?id=${mediaId}`)}
        />
    )
}
