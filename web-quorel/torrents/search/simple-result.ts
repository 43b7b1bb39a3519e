import type { AnimeMedia } from "@/core/records/anime-media"
import type { TorrentPreview, TorrentSearchResult } from "@/core/records/torrent"
import { isMovieOrSingleEpisode } from "@/library/media-counts"

/** Up to this distance between the titles, a torrent's episode number is taken to be the media's. */
const SAME_MEDIA_DISTANCE = 20

/** The server matches what a simple search finds to no episode: its name tells what it holds. */
export function describeSimpleResult(
    { torrent }: TorrentPreview,
    media: AnimeMedia,
    { torrentMetadata, animeMetadata }: TorrentSearchResult,
) {
    const { distance, metadata: name } = torrentMetadata?.[torrent?.infoHash ?? ""] ?? {}
    const parsedEpisodes = name?.episode_number ?? []
    const numbered = torrent?.episodeNumber ?? Number.parseInt(parsedEpisodes[0] ?? "-1", 10)
    const episode = toMediaEpisode(numbered, media, animeMetadata)
    const isSameMedia = (distance ?? Number.POSITIVE_INFINITY) <= SAME_MEDIA_DISTANCE
    return {
        releaseGroup: torrent?.releaseGroup || name?.release_group || "",
        displayName: episode >= 0 ? `Episode ${episode}` : "",
        isBatch:
            torrent?.isBatch ??
            (parsedEpisodes.length === 0 || (parsedEpisodes.length > 1 && !isMovieOrSingleEpisode(media))),
        image: (isSameMedia && animeMetadata?.episodes?.[episode]?.image) || undefined,
        confirmed: distance === 0,
    }
}

/** A later season's torrents often count on from the season before. */
function toMediaEpisode(episode: number, media: AnimeMedia, metadata: TorrentSearchResult["animeMetadata"]): number {
    const lastEpisode = media.episodes || media.nextAiringEpisode?.episode || 0
    if (!(episode > lastEpisode)) return episode
    const counted = Object.values(metadata?.episodes ?? {}).findLast(
        ({ absoluteEpisodeNumber }) => absoluteEpisodeNumber === episode,
    )
    return counted?.episodeNumber ?? episode
}
