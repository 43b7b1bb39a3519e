/*
 * Turns the missing episodes into up to two carousels: a visible one, and one for silenced anime
 * inside a collapsed accordion. The adult content setting narrows down the first list but not the
 * second. Both use the same memoized card, which derives its image, title and target address from
 * the episode. Clicking a card opens the anime's entry, with a download request for the episode if
 * there is a torrent provider.
 */
import { BellOff, CloudDownload, Download } from "lucide-react"
import { memo } from "react"
import { getEntryAddress } from "@/core/navigation/entry-address"
import { useRouter } from "@/core/navigation/router"
import type { AnimeEntryEpisode, MissingEpisodes } from "@/core/records/anime-entry"
import { visibleMissingEpisodes } from "@/core/state/missing-episodes"
import { useHasTorrentProvider, useServerStatus } from "@/core/state/server-status"
import { useThemeSettings } from "@/core/state/theme-settings"
import { EpisodeCard } from "@/entry/episodes/episode-card"
import { EpisodeCarousel } from "@/entry/episodes/episode-carousel"
import { getEpisodeKey } from "@/entry/episodes/episode-key"
import { hidesAnimeSpoilers } from "@/entry/episodes/spoiler-hiding"
import { TorrentAvailabilityBadge } from "@/library/continue-watching/torrent-availability-badge"
import { cn } from "@/ui/foundation/class-names"
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from "@/ui/layout/accordion"

/**
 * Each basis is a slide's share of the carousel's width, so wider windows show two, three, four
 * and finally five cards at once.
 */
const MISSING_SLIDE_CLASS = "md:basis-1/2 lg:basis-1/3 2xl:basis-1/4 3xl:basis-1/5"
/**
 * Same as above up to `lg`. From `2xl` on, the cards are smaller, with five and then six next to
 * each other.
 */
const SILENCED_SLIDE_CLASS = "md:basis-1/2 lg:basis-1/3 2xl:basis-1/5 3xl:basis-1/6"

interface ScheduleMissingEpisodesProps {
    /**
     * Null or undefined, for example after a failed request, is treated like two empty lists.
     */
    missingEpisodes: MissingEpisodes | null | undefined
}

/** Aired episodes that are missing from the library. Those of silenced anime are shown separately. */
export function ScheduleMissingEpisodes({ missingEpisodes }: ScheduleMissingEpisodesProps) {
    // Undefined as long as the server status or one of its nested settings is absent. Adult
    // episodes are left out of the first list in that case.
    const enableAdultContent = useServerStatus()?.settings?.anilist?.enableAdultContent
    const missing = visibleMissingEpisodes(missingEpisodes?.episodes, enableAdultContent)
    // Not filtered by the adult content setting, so silenced adult episodes are listed too, though
    // they stay out of sight until the accordion is expanded.
    const silenced = missingEpisodes?.silencedEpisodes ?? []
    // An empty section would still take up spacing on the page. This return has to stay below the
    // hook call above, because hooks must run in the same order in every render.
    if (missing.length === 0 && silenced.length === 0) return null
    return (
        <section className="space-y-stack">
            {missing.length > 0 && (
                <>
                    <h2 className="flex items-center gap-2.5 font-semibold text-2xl">
                        <CloudDownload aria-hidden="true" className="size-6 text-muted" /> Missing from your library
                    </h2>
                    <EpisodeCarousel aria-label="Missing episodes" autoScroll slideClass={MISSING_SLIDE_CLASS}>
                        {missing.map((episode) => (
                            <MissingEpisodeCard
                                key={getEpisodeKey(episode)}
                                episode={episode}
                                downloadIconClass="opacity-50"
                            />
                        ))}
                    </EpisodeCarousel>
                </>
            )}
            {silenced.length > 0 && (
                <Accordion type="multiple">
                    <AccordionItem value="silenced">
                        <AccordionTrigger>
                            <span className="flex items-center gap-2.5">
                                <BellOff aria-hidden="true" className="size-4.5 text-muted" /> Silenced episodes
                            </span>
                        </AccordionTrigger>
                        <AccordionContent className="mt-2 rounded-xl bg-black/40 pt-9">
                            <EpisodeCarousel
                                aria-label="Silenced episodes"
                                autoScroll
                                slideClass={SILENCED_SLIDE_CLASS}
                            >
                                {silenced.map((episode) => (
                                    <MissingEpisodeCard key={getEpisodeKey(episode)} episode={episode} />
                                ))}
                            </EpisodeCarousel>
                        </AccordionContent>
                    </AccordionItem>
                </Accordion>
            )}
        </section>
    )
}

interface MissingEpisodeCardProps {
    episode: AnimeEntryEpisode
    /**
     * Passed for the missing episodes to make their icon half transparent. Silenced episodes leave
     * it out and get an opaque icon.
     */
    downloadIconClass?: string
}

/** Memoized, because the list can be updated every second while the server searches for torrents. */
const MissingEpisodeCard = memo(function MissingEpisodeCard({ episode, downloadIconClass }: MissingEpisodeCardProps) {
    // `memo` compares just the props. These hooks still re-render a card when the route, theme or
    // torrent provider they subscribe to changes, so an unchanged episode doesn't keep an outdated
    // icon or click target.
    const router = useRouter()
    const theme = useThemeSettings()
    const { hasTorrentProvider } = useHasTorrentProvider()
    const { baseAnime, episodeMetadata, episodeNumber, isMissingGroup, torrentAvailability } = episode
    // An episode may come without its anime. The empty object keeps the destructuring from
    // throwing, and both images are then undefined.
    const { bannerImage, coverImage } = baseAnime ?? {}
    const title = baseAnime?.title?.userPreferred
    // The address already has a query, such as `/entry?id=7`, so the click handler appends with
    // `&`: episode 4 leads to `/entry?id=7&download=4`. Without a torrent provider, the plain
    // address is used.
    const address = getEntryAddress("anime", baseAnime?.id)
    // The image falls back from the episode's still to the banner and then to the cover, and `||`
    // also skips empty strings. If spoilers are hidden, the card replaces the still with an image
    // from the anime. Episodes with `isMissingGroup` get no availability badge, whatever their
    // status is.
    return (
        <EpisodeCard
            episode={episode}
            image={episodeMetadata?.image || bannerImage || coverImage?.extraLarge}
            topTitle={title}
            title={episode.displayTitle}
            meta={episodeMetadata?.airDate}
            spoilerMode="replace"
            spoilerActive={hidesAnimeSpoilers(theme)}
            actionIcon={
                hasTorrentProvider ? <Download className={cn("size-12 text-white", downloadIconClass)} /> : null
            }
            progressNumber={episode.progressNumber}
            episodeNumber={episodeNumber}
            badge={!isMissingGroup && <TorrentAvailabilityBadge status={torrentAvailability} />}
            anime={{ id: baseAnime?.id, image: coverImage?.medium, title }}
            onClick={() => router.push(hasTorrentProvider ? `${address}&download=${episodeNumber}` : address)}
        />
    )
})
