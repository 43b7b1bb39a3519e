import type { AnimeMedia } from "@/core/records/anime-media"
import type { TorrentSearchResult } from "@/core/records/torrent"
import { isMovieOrSingleEpisode } from "@/library/collection/media-counts"
import { type FoundTorrent, findParsedName } from "./found-torrents"
import { getBatchTitle, getTorrentTitle } from "./torrent-title"

/** What a torrent probably contains. */
export interface ResultDescription {
    title?: string
    releaseGroup?: string
    isBatch: boolean
    /**
     * True if the server is certain that the torrent belongs to the anime. In simple searches, true if their titles
     * match.
     */
    isConfirmed: boolean
    /** URL of an image that may show the episode, and so contain spoilers. */
    image?: string
}

export type DescribeResult = (found: FoundTorrent, media: AnimeMedia, answer: TorrentSearchResult) => ResultDescription

/** Maximum distance between the torrent's and the anime's title at which the episode's image is shown. */
const SAME_MEDIA_DISTANCE = 20

/** Describes a torrent by its name and, if known, by the episode that the server has matched to it. */
export const describeMatchedResult: DescribeResult = ({ torrent, episode }, media, { torrentMetadata }) => {
    const { baseAnime, displayTitle, episodeMetadata } = episode ?? {}
    const name = findParsedName(torrentMetadata, torrent)?.metadata
    const isBatch = torrent.isBatch ?? false
    const isConfirmed = torrent.confirmed ?? false
    return {
        title: isBatch ? getBatchTitle(name) : displayTitle || baseAnime?.title?.userPreferred || getTorrentTitle(name),
        releaseGroup: torrent.releaseGroup ?? undefined,
        isBatch,
        isConfirmed,
        image:
            episodeMetadata?.image ||
            baseAnime?.coverImage?.large ||
            (isConfirmed ? getMediaPicture(media) : undefined),
    }
}

/** Describes a torrent by its name, because simple searches don't match torrents to episodes. */
export const describeNamedResult: DescribeResult = ({ torrent }, media, { torrentMetadata, animeMetadata }) => {
    const { distance, metadata: name } = findParsedName(torrentMetadata, torrent) ?? {}
    const parsedEpisodes = name?.episode_number ?? []
    const parsedEpisode = Number.parseInt(parsedEpisodes[0] ?? "-1", 10)
    const given = torrent.episodeNumber ?? -1
    const episode = toMediaEpisode(given < 0 ? parsedEpisode : given, media, animeMetadata)
    const isBatch =
        torrent.isBatch ??
        (parsedEpisodes.length === 0 || (parsedEpisodes.length > 1 && !isMovieOrSingleEpisode(media)))
    const isSameMedia = (distance ?? Number.POSITIVE_INFINITY) <= SAME_MEDIA_DISTANCE
    const episodeImage = isSameMedia ? animeMetadata?.episodes?.[episode]?.image : undefined
    return {
        title: isBatch ? getBatchTitle(name) : episode >= 0 ? `Episode ${episode}` : getTorrentTitle(name),
        releaseGroup: torrent.releaseGroup || name?.release_group || undefined,
        isBatch,
        isConfirmed: distance === 0,
        image: episodeImage || (torrent.confirmed ? getMediaPicture(media) : undefined),
    }
}

/** Returns an image of the anime that contains no spoilers. */
export function getMediaPicture({ coverImage, bannerImage }: AnimeMedia): string | undefined {
    return coverImage?.large || bannerImage || undefined
}

/** Converts an episode number that continues the previous season's numbering to the number within this season. */
function toMediaEpisode(episode: number, media: AnimeMedia, numbers: TorrentSearchResult["animeMetadata"]): number {
    const lastEpisode = media.episodes || media.nextAiringEpisode?.episode || 0
    if (!(episode > lastEpisode)) return episode
    const counted = Object.values(numbers?.episodes ?? {}).findLast(
        ({ absoluteEpisodeNumber }) => absoluteEpisodeNumber === episode,
    )
    return counted?.episodeNumber ?? episode
}
