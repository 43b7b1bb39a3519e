import { useAtomValue, useSetAtom } from "jotai"
import { Fragment, memo, startTransition, useDeferredValue, useRef } from "react"
import { useGetContinuityWatchHistory } from "@/core/api/continuity"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import { useThemeSettings } from "@/core/state/theme-settings"
import { EpisodeCard } from "@/entry/episodes/episode-card"
import { getEpisodeCardValues } from "@/entry/episodes/episode-card-values"
import { EpisodeCarousel } from "@/entry/episodes/episode-carousel"
import { getEpisodeKey } from "@/entry/episodes/episode-key"
import { hidesNextEpisodeSpoilers } from "@/entry/episodes/spoiler-hiding"
import { usePlayNextEpisode } from "@/playback/start/use-play-next-episode"
import { WordRevealText } from "@/ui/feedback/word-reveal-text"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { languageOf } from "@/ui/media/media-text"
import { getLibraryHeaderImage, libraryHeaderEpisodeAtom, libraryHeaderImageAtom } from "../header/library-header-state"
import { useLibraryHeaderImage } from "../header/use-library-header-image"
import { TorrentAvailabilityBadge } from "./torrent-availability-badge"
import { useContinueWatchingCommands } from "./use-continue-watching-commands"

const AUTO_SCROLL_DELAY = 8000
const FIRST_DRAWN = 5

export interface ContinueWatchingProps {
    episodes: AnimeEntryEpisode[]
    /** If true, shows the title of the anime in the background image. Requires the banner type "dynamic". */
    withTitle?: boolean
}

/** A carousel of the next episodes to watch. */
export function ContinueWatching({ episodes, withTitle = false }: ContinueWatchingProps) {
    const theme = useThemeSettings()
    const { data: watchHistory } = useGetContinuityWatchHistory({ refetchOnMount: false })
    const carousel = useRef<HTMLDivElement>(null)
    // Render only a few cards at first, so that the page appears sooner.
    const drawnCount = useDeferredValue(episodes.length, FIRST_DRAWN)
    useLibraryHeaderImage(carousel, episodes.slice(0, drawnCount))
    useContinueWatchingCommands(episodes)

    if (episodes.length === 0) return null
    return (
        <PageWrapper data-continue-watching-container className="space-y-stack px-gutter py-5">
            <h2 data-continue-watching-title className="font-semibold text-2xl">
                Continue watching
            </h2>
            {withTitle && theme.libraryScreenBannerType === "dynamic" && <ShownAnimeTitle />}
            <EpisodeCarousel
                ref={carousel}
                aria-label="Continue watching"
                autoScroll
                autoScrollDelay={AUTO_SCROLL_DELAY}
            >
                {episodes.map((episode, index) => (
                    <Fragment key={getEpisodeKey(episode)}>
                        {index < drawnCount && (
                            <ContinueWatchingEpisodeCard
                                episode={episode}
                                spoilerActive={hidesNextEpisodeSpoilers(theme)}
                                watchHistory={watchHistory}
                            />
                        )}
                    </Fragment>
                ))}
            </EpisodeCarousel>
        </PageWrapper>
    )
}

function ShownAnimeTitle() {
    const title = useAtomValue(libraryHeaderEpisodeAtom)?.baseAnime?.title?.userPreferred
    return (
        // The fixed height keeps the layout stable while the title changes. The padding leaves space for the carousel's
        // dots.
        <div className="hidden h-15 pr-96 lg:block">
            {title && (
                <WordRevealText
                    data-continue-watching-media-title
                    lang={languageOf(title)}
                    words={title}
                    className="truncate text-left text-5xl leading-15"
                />
            )}
        </div>
    )
}

interface ContinueWatchingEpisodeCardProps {
    episode: AnimeEntryEpisode
    spoilerActive: boolean
    watchHistory: ContinuityWatchHistory | null | undefined
}

/** Memoized, because the list is refetched every second while the server searches for torrents. */
const ContinueWatchingEpisodeCard = memo(function ContinueWatchingEpisodeCard({
    episode,
    spoilerActive,
    watchHistory,
}: ContinueWatchingEpisodeCardProps) {
    const playNextEpisode = usePlayNextEpisode()
    const setHeaderImage = useSetAtom(libraryHeaderImageAtom)
    return (
        <EpisodeCard
            {...getEpisodeCardValues(episode, watchHistory)}
            badge={<TorrentAvailabilityBadge status={episode.torrentAvailability} />}
            spoilerMode="replace"
            spoilerActive={spoilerActive}
            disableAnimation
            allowAnimeInfo
            onPointerEnter={() => startTransition(() => setHeaderImage(getLibraryHeaderImage(episode.baseAnime)))}
            onClick={() => playNextEpisode(episode.baseAnime?.id)}
        />
    )
})
