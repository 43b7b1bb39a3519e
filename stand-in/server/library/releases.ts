import { createHash } from "node:crypto"
import type { AnimeTorrent, ParsedTorrentName, TorrentFilePreview } from "@/core/records/torrent"
import { episodeFiles } from "./local-files"
import type { AnimeMedia } from "./media-records"
import { titleDistance } from "./odd-releases"
import { Random, seedOf } from "./random"
import { readableSize } from "./readable-size"
import { groupsAt, type ReleaseGroup } from "./release-groups"
import { airedEpisodes, episodesOf, type SampleAnime } from "./sample-library"

export interface Release {
    torrent: AnimeTorrent & { name: string; infoHash: string; magnetLink: string; date: string; seeders: number }
    metadata: ParsedTorrentName
    /** First and last episode in the release. */
    first: number
    last: number
}

const HOUR = 3_600_000
const DAY = 24 * HOUR
/** Bytes per episode. */
const SIZES: Record<string, number> = { "2160p": 4_600_000_000, "1080p": 1_350_000_000, "720p": 620_000_000 }
const SMALLEST_SIZE = 280_000_000

/**
 * Returns a provider's releases of an episode, those with the most seeders first. Without `episode`, returns releases
 * of the whole anime, but only if it has ended.
 */
export function findReleases(anime: SampleAnime, provider: string, episode?: number): Release[] {
    const aired = airedEpisodes(anime.media)
    const [first, last] = episode === undefined ? [1, aired] : [episode, episode]
    if (last > aired || last < 1) return []
    if (episode === undefined && (anime.media.status !== "FINISHED" || aired < 2)) return []
    const airDate = episodesOf(anime)[last - 1]?.airDate ?? new Date()
    const span = { first, last, airDate }
    return groupsAt(provider, anime.media.id)
        .flatMap((group) => group.resolutions.map((resolution) => release(anime, provider, group, resolution, span)))
        .sort((one, other) => other.torrent.seeders - one.torrent.seeders)
}

function release(
    anime: SampleAnime,
    provider: string,
    group: ReleaseGroup,
    resolution: string,
    { first, last, airDate }: { first: number; last: number; airDate: Date },
): Release {
    const { media } = anime
    const isBatch = last > first
    const terms = [...group.video, ...group.audio, ...group.subtitles].map((term) => `[${term}]`).join("")
    const name = `[${group.name}] ${media.title.romaji}${numbersText(media, first, last)} (${resolution}) ${terms}`
    const random = new Random(seedOf(name))
    const infoHash = createHash("sha1").update(name).digest("hex")
    const date = new Date(
        Math.min(Date.now() - 20 * 60_000, airDate.getTime() + 20 * HOUR + random.between(0, 9) * HOUR),
    )
    const weeks = (Date.now() - date.getTime()) / DAY / 7
    const place = group.resolutions.indexOf(resolution) + 1
    const seeders = Math.round((random.between(500, 1400) * group.popularity) / place / (1 + weeks / 3))
    const episodeSize = (SIZES[resolution] ?? SMALLEST_SIZE) * (group.video.includes("H.264") ? 1 : 0.6)
    const size = Math.round(episodeSize * random.between(0.85, 1.15) * (last - first + 1))
    const site = `https://${provider}.example`
    const isReadable = titleDistance({ provider, releaseGroup: group.name }) !== undefined
    return {
        first,
        last,
        torrent: {
            provider,
            name,
            date: isReadable ? date.toISOString() : "",
            size,
            formattedSize: readableSize(size),
            seeders,
            leechers: Math.round(seeders * random.between(0.02, 0.2)),
            downloadCount: Math.round(seeders * random.between(6, 20)),
            link: `${site}/view/${infoHash.slice(0, 8)}`,
            downloadUrl: `${site}/download/${infoHash.slice(0, 8)}.torrent`,
            magnetLink: `magnet:?xt=urn:btih:${infoHash}&dn=${encodeURIComponent(name)}`,
            infoHash,
            resolution,
            releaseGroup: group.name,
            episodeNumber: isBatch ? -1 : first,
            isBatch,
            isBestRelease: group.name === "Amadare",
            confirmed: isReadable,
        },
        metadata: {
            episode_number: isBatch ? [String(first), String(last)] : [String(first)],
            season_number: [],
            part_number: [],
            release_group: group.name,
            video_resolution: resolution,
            video_term: group.video,
            audio_term: group.audio,
            subtitles: group.subtitles,
            language: group.language,
            formatted_title: media.title.romaji,
        },
    }
}

function numbersText({ format }: AnimeMedia, first: number, last: number): string {
    const number = (episode: number) => String(episode).padStart(2, "0")
    if (format === "MOVIE") return ""
    return first === last ? ` - ${number(first)}` : ` (${number(first)}-${number(last)}) [Batch]`
}

/**
 * True if the torrent contains several episodes. Torrents from magnet links have no `isBatch`, so their names decide.
 */
export function holdsSeveralEpisodes({ isBatch, name }: AnimeTorrent): boolean {
    return isBatch ?? !!name?.includes("[Batch]")
}

/** Lists the torrent's files and marks the one that is probably the requested episode. */
export function previewFiles(anime: SampleAnime, torrent: AnimeTorrent, episode: number): TorrentFilePreview[] {
    const last = airedEpisodes(anime.media)
    const files = holdsSeveralEpisodes(torrent) ? episodeFiles(anime, 1, last) : episodeFiles(anime, episode)
    return files.map(({ name, metadata }, index) => ({
        fileId: String(index),
        // Omit an index of 0, because real servers may omit zeros.
        index: index || undefined,
        path: `${torrent.name}/${name}`,
        displayPath: name,
        displayTitle: anime.media.format === "MOVIE" ? "Complete movie" : `Episode ${metadata.episode}`,
        isLikely: metadata.episode === episode,
        episodeNumber: metadata.episode,
    }))
}
