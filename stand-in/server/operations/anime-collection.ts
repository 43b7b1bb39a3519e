/*
 * Answers what a client asks about the user's anime collection as a whole: the library, the airing
 * schedule and the adding of unlisted media. Reading the library starts from the scanned files.
 * They are grouped by media ID, and the groups decide which anime count as held; the lists, the
 * unknown groups, the statistics and the "continue watching" row are then derived from those.
 * Anime in progress that have no files go to the separate stream collection instead. The results
 * are computed anew for each request, and AddUnknownMedia alone changes state.
 */
import { dirname } from "node:path/posix"
import type {
    AddUnknownMediaRequest,
    LibraryCollection,
    LibraryStats,
    ScheduleItem,
    StreamCollection,
    UnmatchedGroup,
} from "@/core/records/library-collection"
import type { ListStatus } from "@/core/records/list-entry"
import { airingsBetween } from "../library/airings"
import { condenseListEntry, editListEntry, isInProgress } from "../library/list-entries"
import { fileSize, groupByMedia, type SampleFile } from "../library/local-files"
import { readableSize } from "../library/readable-size"
import type { SampleAnime } from "../library/sample-library"
import type { Call, Operations } from "../operation"
import { type ServerState, shownFiles } from "../server-state"
import { episodeDescriber, findAnime, mainEpisode, torrentAvailability } from "./anime"
import { nextFile, summariseFiles } from "./anime-entries"
import { reachableLibrary } from "./offline-sync"
import { readStatus } from "./status"

const STATUSES: ListStatus[] = ["CURRENT", "PAUSED", "PLANNING", "COMPLETED", "DROPPED"]
const MAX_TO_CONTINUE = 24
/**
 * In seconds, like the airing times that it is compared with.
 */
const SIX_WEEKS = 42 * 86_400

/**
 * An anime with files but no list entry appears in `unknownGroups` and is left out of `lists`. An
 * anime in progress is listed under CURRENT whatever status its entry has, so that it occurs in
 * one list only. Lists without entries are dropped.
 */
function readLibrary(call: Call): LibraryCollection {
    const { state } = call
    const { anime } = reachableLibrary(state)
    const scanned = shownFiles(state)
    const ignored = scanned.filter((file) => file.ignored)
    const files = groupByMedia(scanned.filter((file) => !file.ignored))
    // Unmatched files have the media ID 0, so they form a group of their own here.
    const unmatched = files.get(0) ?? []
    const held = anime.filter(({ media }) => files.has(media.id))
    const listed = held.filter(({ listEntry }) => listEntry)
    return {
        lists: STATUSES.map((status) => ({
            type: status,
            status,
            entries: listed
                .filter((each) => (isInProgress(each) ? "CURRENT" : each.listEntry?.status) === status)
                .map(({ media, listEntry }) => ({
                    mediaId: media.id,
                    media,
                    listData: condenseListEntry(listEntry),
                    libraryData: summariseFiles(files.get(media.id) ?? [], listEntry?.progress),
                })),
        })).filter(({ entries }) => entries.length),
        continueWatchingList: continueWatching(state, listed, files),
        unmatchedLocalFiles: unmatched,
        ignoredLocalFiles: ignored,
        unmatchedGroups: groupByFolder(unmatched),
        unknownGroups: held
            .filter(({ listEntry }) => !listEntry)
            .map(({ media }) => ({ mediaId: media.id, localFiles: files.get(media.id) })),
        stats: countLibrary(held, scanned),
        stream: readStreams(
            call,
            anime.filter((each) => isInProgress(each) && !files.has(each.media.id)),
        ),
    }
}

/**
 * Sorts the most recently changed list entry first.
 */
const byLastChange = (one: SampleAnime, other: SampleAnime) =>
    Number(other.listEntry?.updatedAt) - Number(one.listEntry?.updatedAt)

/**
 * The filter creates a new array, so sorting doesn't reorder the caller's. The limit is applied
 * after anime without a next file have been dropped, so these don't use up places, and before
 * episodes are described, so metadata is read for at most 24 anime.
 */
function continueWatching(state: ServerState, anime: SampleAnime[], files: Map<number, SampleFile[]>) {
    return anime
        .filter(isInProgress)
        .sort(byLastChange)
        .flatMap((each) => {
            // With a progress of 5, this is the file of main episode 6. If that file is missing,
            // the anime is skipped even if there is a file of episode 7.
            const next = nextFile(each, files.get(each.media.id) ?? [])
            return next ? [{ each, next }] : []
        })
        .slice(0, MAX_TO_CONTINUE)
        .map(({ each, next }) => episodeDescriber(state, each)(next, next))
}

function groupByFolder(files: SampleFile[]): UnmatchedGroup[] {
    // The set keeps the order in which folders first occur. Subfolders count as folders of their
    // own.
    const folders = [...new Set(files.map(({ path }) => dirname(path)))]
    return folders.map((dir) => ({ dir, localFiles: files.filter(({ path }) => dirname(path) === dir) }))
}

/**
 * Receives the scanned files including ignored and unmatched ones, so the size and the file count
 * cover more than the anime that are counted. An anime with another format, or none, adds to
 * `totalEntries` but to none of the three totals by format.
 */
function countLibrary(anime: SampleAnime[], files: SampleFile[]): LibraryStats {
    const count = (...formats: string[]) => anime.filter(({ media }) => formats.includes(media.format ?? "")).length
    return {
        totalSize: readableSize(files.reduce((total, file) => total + fileSize(file), 0)),
        totalFiles: files.length,
        totalEntries: anime.length,
        totalShows: count("TV", "TV_SHORT", "ONA"),
        totalMovies: count("MOVIE"),
        totalSpecials: count("SPECIAL", "OVA"),
    }
}

/** Returns undefined unless the settings include streamed media in the library. */
function readStreams(call: Call, anime: SampleAnime[]): StreamCollection | undefined {
    const { settings, torrentstreamSettings, debridSettings } = readStatus(call)
    const isIncluded =
        settings?.library?.includeOnlineStreamingInLibrary ||
        torrentstreamSettings?.includeInLibrary ||
        debridSettings?.includeDebridStreamInLibrary
    // One of the three settings is enough to include streams.
    if (!isIncluded) return undefined
    return {
        anime: anime.map(({ media }) => media),
        listData: Object.fromEntries(
            anime.map(({ media, listEntry }) => [media.id, condenseListEntry(listEntry) ?? {}]),
        ),
        continueWatchingList: anime.sort(byLastChange).map((each) => {
            // There is no file to take the number from, so it follows from the progress: after 5
            // watched episodes, episode 6 is described.
            const next = Number(each.listEntry?.progress) + 1
            return {
                ...episodeDescriber(call.state, each)(mainEpisode(next)),
                torrentAvailability: torrentAvailability(call.state, each.media.id, next),
            }
        }),
    }
}

function readSchedule(state: ServerState): ScheduleItem[] {
    // Airing times are in seconds, whereas Date.now() returns milliseconds.
    const now = Date.now() / 1000
    const listed = reachableLibrary(state).anime.filter(({ listEntry }) => listEntry)
    return airingsBetween(listed, now - SIX_WEEKS, now + SIX_WEEKS).map(({ anime: { media }, episode, airingAt }) => {
        // The ISO string is in UTC, and so is `time`, which is cut out of it as hours and minutes,
        // such as "15:30". An episode counts as the finale if its number equals the anime's
        // episode count, so there is none while that count is unknown.
        const dateTime = new Date(airingAt * 1000).toISOString()
        return {
            mediaId: media.id,
            title: media.title.userPreferred,
            time: dateTime.slice(11, 16),
            dateTime,
            image: media.coverImage.large,
            episodeNumber: episode,
            isSeasonFinale: episode === media.episodes,
            isMovie: media.format === "MOVIE",
        }
    })
}

export const animeCollectionOperations: Operations<"ANIME_COLLECTION"> = {
    GetLibraryCollection: readLibrary,
    GetAnimeCollectionSchedule: ({ state }) => readSchedule(state),
    AddUnknownMedia({ state }, { mediaIds }: AddUnknownMediaRequest) {
        // An unknown ID ends the loop with a 404 failure. Entries for the IDs before it have been
        // edited by then.
        for (const id of mediaIds) editListEntry(findAnime(state, id), { status: "PLANNING" })
    },
}
