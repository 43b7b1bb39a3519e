import { useSetAtom } from "jotai"
import { CalendarDays, Download } from "lucide-react"
import { anilistDateToLocalDate } from "@/core/api/anilist-dates"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import { useHasTorrentProvider } from "@/core/state/server-status"
import { AnimeEpisodeInfoModal } from "@/entry/episodes/anime-episode-info-modal"
import { EpisodeGridItem } from "@/entry/episodes/episode-grid-item"
import { getEpisodeGridItemValues } from "@/entry/episodes/episode-grid-item-values"
import { EpisodeListGrid } from "@/entry/episodes/episode-list-grid"
import { TorrentSearchDrawer } from "@/entry/places"
import { PluginEpisodeGridItemMenuItems } from "@/extensions/places"
import { torrentSearchDrawerTypeAtom, torrentSearchEpisodeNumberAtom } from "@/torrents/torrent-search-state"
import { IconButton } from "@/ui/feedback/button"
import { hasLoader } from "@/ui/layout/place"

const MAX_SHOWN = 28

export function UndownloadedEpisodeList({ entry, maxCol }: { entry: AnimeEntry; maxCol?: number }) {
    const { hasTorrentProvider } = useHasTorrentProvider()
    const { media, downloadInfo, listData } = entry
    const missing = downloadInfo?.episodesToDownload
    if (!media || !missing?.length) return null

    const sorted = missing.toSorted((one, other) => (one.episodeNumber ?? 0) - (other.episodeNumber ?? 0))
    return (
        <section className="space-y-stack">
            <p>{describeMissing(hasTorrentProvider, downloadInfo?.rewatch === true)}</p>
            <EpisodeListGrid maxCol={maxCol}>
                {sorted
                    .slice(0, MAX_SHOWN)
                    .map(
                        ({ episode, episodeNumber }) =>
                            episode && (
                                <UndownloadedEpisode
                                    key={episodeNumber}
                                    episode={episode}
                                    episodeNumber={episodeNumber ?? 0}
                                    media={media}
                                    watchedProgress={listData?.progress ?? 0}
                                />
                            ),
                    )}
            </EpisodeListGrid>
            {sorted.length > MAX_SHOWN && <h3 className="font-semibold text-lg">And more...</h3>}
        </section>
    )
}

function describeMissing(hasTorrentProvider: boolean, isRewatched: boolean): string {
    if (!hasTorrentProvider) return "The following episodes are not in your library:"
    return isRewatched ? "You have not downloaded the following:" : "You have not watched nor downloaded the following:"
}

interface UndownloadedEpisodeProps {
    episode: AnimeEntryEpisode
    episodeNumber: number
    media: AnimeMedia
    watchedProgress: number
}

function UndownloadedEpisode({ episode, episodeNumber, media, watchedProgress }: UndownloadedEpisodeProps) {
    const airDate = episode.episodeMetadata?.airDate
    return (
        <EpisodeGridItem
            {...getEpisodeGridItemValues(episode)}
            media={media}
            episodeNumber={episodeNumber}
            watchedProgress={watchedProgress}
            action={
                <>
                    <DownloadButton episodeNumber={episodeNumber} />
                    <AnimeEpisodeInfoModal episode={episode} />
                    <PluginEpisodeGridItemMenuItems isDropdownMenu type="undownloaded" episode={episode} />
                </>
            }
        >
            <p className="flex items-center gap-1.5 text-muted text-sm">
                <CalendarDays aria-hidden="true" className="size-3.5" />
                {airDate ? `Aired on ${anilistDateToLocalDate(airDate).toLocaleDateString()}` : "Aired"}
            </p>
        </EpisodeGridItem>
    )
}

function DownloadButton({ episodeNumber }: { episodeNumber: number }) {
    const { hasTorrentProvider } = useHasTorrentProvider()
    const setSoughtEpisode = useSetAtom(torrentSearchEpisodeNumberAtom)
    const setDrawerType = useSetAtom(torrentSearchDrawerTypeAtom)
    if (!hasTorrentProvider || !hasLoader(TorrentSearchDrawer)) return null
    return (
        <IconButton
            aria-label={`Download episode ${episodeNumber}`}
            intent="gray-basic"
            size="xs"
            icon={<Download />}
            onClick={() => {
                setSoughtEpisode(episodeNumber)
                setDrawerType("download")
            }}
        />
    )
}
