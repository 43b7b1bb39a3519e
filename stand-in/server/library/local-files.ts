/*
 * Invents the video files of a sample library: those already scanned, those added since, and those
 * shared by a host. Ranges of episodes become file records through one common builder, which
 * derives name, folder and parsed info from the anime's title and ID. Random choices are seeded
 * with the media ID or the file path instead of shared state, so they don't depend on the order of
 * calls. Unmatched files are ordinary records whose media ID is replaced by 0.
 */
import type { EpisodeType, LocalFile } from "@/core/records/local-file"
import { SPECIAL_VIDEO_MARKS } from "../video/special-video-marks"
import { Random, seedOf } from "./random"
import { airedEpisodes, type SampleAnime, type SampleLibrary } from "./sample-library"
import { ODD_VIDEOS, SPECIAL_ANIME } from "./special-anime"

export const LIBRARY_FOLDER = "/media/anime"
export const OTHER_LIBRARY_FOLDER = "/media/more-anime"

export type SampleFile = LocalFile & {
    path: string
    name: string
    mediaId: number
    locked: boolean
    ignored: boolean
    metadata: { episode: number; aniDBEpisode: string; type: EpisodeType }
}

export interface LibraryFiles {
    /** Files that the library contains. */
    scanned: SampleFile[]
    /** Files that were added to the disk after the last scan. */
    unscanned: SampleFile[]
    /** Files that a Covena host shares from another machine. They can be played but not changed. */
    ofHost: SampleFile[]
}

const RELEASE_GROUPS = ["Kitsunebi", "Late Train", "Yoru", "Paper Lantern", "Amadare"]

export function createLibraryFiles(library: SampleLibrary): LibraryFiles {
    const { anime } = library
    // Two finished anime that are in none of the user's lists get a full set of files, so the
    // library also covers media without a list entry.
    const unlisted = anime.filter(({ media, listEntry }) => !listEntry && media.status === "FINISHED").slice(0, 2)
    const hidden = unlisted.flatMap((each) => episodeFiles(each, 1, airedEpisodes(each.media)))
    return {
        scanned: [...anime.flatMap(filesOf), ...hidden, ...unmatchedFiles(anime)],
        unscanned: incompleteAnime(library)
            .slice(0, 3)
            .flatMap((each) => episodeFiles(each, each.localEpisodes + 1)),
        ofHost: anime
            .filter(({ media }) => media.id === SPECIAL_ANIME.ofCovenaHost)
            .flatMap((each) => episodeFiles(each, 1, airedEpisodes(each.media))),
    }
}

/** Returns anime whose first episodes are in the library, while later aired ones are missing. */
export const incompleteAnime = ({ anime }: SampleLibrary) =>
    anime.filter((each) => each.localEpisodes && each.localEpisodes < airedEpisodes(each.media))

function filesOf(anime: SampleAnime): SampleFile[] {
    const files = episodeFiles(anime, 1, anime.localEpisodes)
    // Seeding with the media ID keeps the lock state and the extras of an anime the same on each
    // call. Inserting another draw before these would change them for existing anime.
    const random = new Random(anime.media.id)
    const isLocked = random.chance(0.6)
    if (files.length > 3 && random.chance(0.2)) {
        files.push(extraFile(anime, "special", "S1"), extraFile(anime, "nc", "NCOP"), extraFile(anime, "nc", "NCED"))
    }
    if (anime.media.id === SPECIAL_ANIME.withInvalidEpisode) files.push(...episodeFiles(anime, anime.localEpisodes + 1))
    // Runs after all additions, so that extras and the invalid episode share the lock state of the
    // other files.
    for (const file of files) file.locked = isLocked
    return files
}

/**
 * Both ends are included: `first` 4 and `last` 6 give a length of 3 and the episodes 4, 5 and 6.
 * Without `last` there is a single file. An anime with 0 local episodes gives a length of 0 and
 * therefore no files.
 */
export function episodeFiles(anime: SampleAnime, first: number, last = first): SampleFile[] {
    return Array.from({ length: last - first + 1 }, (_, index) => {
        const episode = first + index
        const number = String(episode).padStart(2, "0")
        // Movies carry no number in the file name or the parsed info, but their metadata still has
        // the episode.
        const isMovie = anime.media.format === "MOVIE"
        const metadata = { episode, aniDBEpisode: String(episode), type: "main" } as const
        return makeFile(anime, isMovie ? "" : ` - ${number}`, isMovie ? "" : number, metadata)
    })
}

function extraFile(anime: SampleAnime, type: EpisodeType, name: string): SampleFile {
    const metadata = { episode: type === "special" ? 1 : 0, aniDBEpisode: name, type }
    return makeFile(anime, ` - ${name}`, "", metadata)
}

function makeFile(
    { media }: SampleAnime,
    mark: string,
    episode: string,
    metadata: SampleFile["metadata"],
    folder?: string,
): SampleFile {
    // Removes characters that Windows forbids in file names. A slash would also split the path
    // into another folder.
    const title = media.title.romaji.replace(/[/\\:*?"<>|]/g, "")
    // Depends on the ID alone, so all files of an anime come from the same group. ID 12 gives 12 %
    // 5 = 2, which is "Yoru".
    const group = RELEASE_GROUPS[media.id % RELEASE_GROUPS.length]
    const oddity = ODD_VIDEOS[media.id]
    const name = `[${group}] ${title}${mark} (1080p)${oddity ? ` ${SPECIAL_VIDEO_MARKS[oddity]}` : ""}.mkv`
    const folderName = folder ?? title
    return {
        path: `${LIBRARY_FOLDER}/${folderName}/${name}`,
        name,
        mediaId: media.id,
        locked: false,
        ignored: false,
        parsedInfo: { original: name, title, episode },
        parsedFolderInfo: [{ original: folderName, title: folderName.replace(/_/g, " ").replace(/ \[.*/, "") }],
        metadata,
    }
}

/** Returns the files of three folders that the scanner couldn't match, and one file that the user ignores. */
function unmatchedFiles(anime: SampleAnime[]): SampleFile[] {
    const series = anime.filter(({ media, localEpisodes }) => !localEpisodes && (media.episodes ?? 0) > 9)
    // The first of the four becomes the ignored file and the other three get the odd folders. With
    // 30 or fewer candidates there is no first one, and the result is empty.
    const [strange, ...misnamed] = series.slice(30, 34)
    if (!strange) return []
    const files = misnamed.flatMap((each, index) => {
        const { romaji } = each.media.title
        const folder = [`${romaji} [BD]`, "Old recordings", romaji.toLowerCase().replaceAll(" ", "_")][index] ?? ""
        // The folders hold 5, 3 and 1 files, for the indexes 0, 1 and 2.
        return Array.from({ length: 5 - index * 2 }, (_, before) => unmatchedFile(each, before + 1, folder))
    })
    return [...files, { ...unmatchedFile(strange, 0, "Downloads"), ignored: true }]
}

function unmatchedFile(anime: SampleAnime, episode: number, folder: string): SampleFile {
    const number = String(episode).padStart(2, "0")
    const metadata = { episode: 0, aniDBEpisode: "", type: "main" } as const
    // The media ID has to be overwritten after the spread, because `makeFile` fills in the ID of
    // the anime that lent its title.
    return { ...makeFile(anime, ` ${number}`, number, metadata, folder), mediaId: 0 }
}

/** Returns the file's size in bytes. */
export const fileSize = ({ path }: { path: string }) => new Random(seedOf(path)).integer(180, 1400) * 1_000_000

/**
 * Groups keep the order in which their media first appear. Unmatched files all end up together
 * under the key 0.
 */
export function groupByMedia(files: SampleFile[]): Map<number, SampleFile[]> {
    const groups = new Map<number, SampleFile[]>()
    for (const file of files) {
        const group = groups.get(file.mediaId)
        if (group) group.push(file)
        else groups.set(file.mediaId, [file])
    }
    return groups
}
