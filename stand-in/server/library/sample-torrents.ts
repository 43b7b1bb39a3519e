/*
 * Builds the contents of a torrent client from the sample library. Unfinished anime become loading
 * torrents with different progress, and anime with enough local episodes become finished ones. The
 * files come first, and their total length then gives the transferred amounts, so that these fit
 * the files. Ages count back from the current time.
 */
import { episodeFiles, incompleteAnime } from "./local-files"
import { findReleases } from "./releases"
import { airedEpisodes, type SampleAnime, type SampleLibrary } from "./sample-library"
import { type ClientTorrent, createTorrent, toTorrentFiles, totalLength } from "./torrents"

const HOUR = 3_600_000
const TORRENTS_PER_JAPANESE_NAME = 4

/**
 * Returns the torrent client's initial torrents in queue order: first some in different states, then many completed
 * ones.
 */
export function createTorrents(library: SampleLibrary): ClientTorrent[] {
    // Without this check, an empty library would still get the magnet link.
    if (!library.anime.length) return []
    // Skips the first three incomplete anime and takes up to six. With fewer, some names below are
    // undefined, hence the checks and the filter.
    const next = incompleteAnime(library).slice(3, 9)
    // The shares fall from 0.83 in steps of 0.2 to 0.03. The sixth would be negative, so it
    // becomes 0.
    const [first, second, paused, third, broken, queued] = next.map((each, index) =>
        loadingEpisodes(each, each.localEpisodes + 1, index + 1, Math.max(0, 0.83 - index * 0.2)),
    )
    if (paused) paused.isPaused = true
    if (broken) broken.error = "No space left on the disk"
    const loading = [first, second, paused, third, broken, queued, ...forcedTorrents(library), magnetLink()]
    return [...loading.filter((torrent) => torrent !== undefined), ...seededTorrents(library)]
}

function loadingEpisodes(anime: SampleAnime, first: number, hoursAgo: number, share: number, last = first) {
    const files = toTorrentFiles(episodeFiles(anime, first, last))
    const name = files.length > 1 ? `${anime.media.title.romaji} (1080p)` : (files[0]?.path ?? "")
    return createTorrent(name, files, givenOf(files, hoursAgo, share))
}

/**
 * The upload ratio grows with age: a finished torrent added 30 hours ago has 30 / 40 = 0.75.
 */
function givenOf(files: ClientTorrent["files"], hoursAgo: number, share: number): Partial<ClientTorrent> {
    const length = totalLength({ files })
    return {
        addedAt: new Date(Date.now() - hoursAgo * HOUR),
        category: "anime",
        downloaded: length * share,
        uploaded: length * share * (hoursAgo / 40),
    }
}

/**
 * Returns a torrent that is downloaded regardless of the queue. It contains all missing episodes, so that the download
 * takes a while.
 */
function forcedTorrents(library: SampleLibrary): ClientTorrent[] {
    const long = incompleteAnime(library).filter(({ media }) => airedEpisodes(media) > 9)
    // The slice holds one anime or none, so the result can be spread into the list either way.
    return long.slice(-1).map((each) => ({
        ...loadingEpisodes(each, each.localEpisodes + 1, 8, 0.1, airedEpisodes(each.media)),
        forceStart: true,
    }))
}

/** A magnet link whose metadata doesn't arrive, because it has no trackers. */
const magnetLink = () =>
    createTorrent("Tidewatch Archive: Pilots, Shorts and Lost Endings", [], {
        addedAt: new Date(Date.now() - 9 * HOUR),
        trackers: [],
    })

/**
 * The limit is a fifth of the whole library, not of the filtered anime, and slice drops the
 * fraction: 12 anime give 2.4, so at most two torrents.
 */
function seededTorrents({ anime }: SampleLibrary): ClientTorrent[] {
    const complete = anime.filter(({ localEpisodes }) => localEpisodes > 2)
    return complete.slice(0, anime.length / 5).map((each, index) => {
        const files = toTorrentFiles(episodeFiles(each, 1, each.localEpisodes))
        const isJapanese = index % TORRENTS_PER_JAPANESE_NAME === 1
        const name = isJapanese
            ? `[雨垂れ] ${each.media.title.native} 全${each.localEpisodes}話 (1080p)`
            : batchName(each)
        // The category must follow the spread, because givenOf already sets "anime".
        return createTorrent(name, files, {
            ...givenOf(files, 30 * (index + 1), 1),
            ...(isJapanese && { category: "raws" }),
        })
    })
}

const batchName = (anime: SampleAnime) =>
    findReleases(anime, "tidewire")[0]?.torrent.name ?? `${anime.media.title.romaji} (1080p)`
