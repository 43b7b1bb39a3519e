/*
 * Describes single anime with their files and episodes, and carries out the changes that a user
 * makes to them. Reading an entry combines its files, its list entry and its metadata; the
 * suggested downloads and the overview of missing episodes share one calculation of which numbers
 * lack a file. Changes are made directly to the file and list objects held in the server state, so
 * later requests see them without a separate step for saving. The IDs of silenced media are kept
 * in the same state.
 */
import { dirname } from "node:path/posix"
import type {
    AnimeEntry,
    AnimeEntryBulkActionRequest,
    AnimeEntryEpisode,
    AnimeEntryManualMatchRequest,
    EntryDownloadInfo,
    EntryLibraryData,
    FetchAnimeEntrySuggestionsRequest,
    ToggleAnimeEntrySilenceStatusRequest,
    UpdateAnimeEntryProgressRequest,
    UpdateAnimeEntryRepeatRequest,
} from "@/core/records/anime-entry"
import { airingsBetween } from "../library/airings"
import { condenseListEntry, editListEntry, isInProgress, reachProgress } from "../library/list-entries"
import { groupByMedia, type SampleFile } from "../library/local-files"
import { hasWords } from "../library/media-search"
import { airedEpisodes, findWork, type SampleAnime } from "../library/sample-library"
import { SPECIAL_ANIME } from "../library/special-anime"
import type { Operations } from "../operation"
import { libraryFiles, type ServerState, sampleLibrary, shownFiles } from "../server-state"
import {
    episodeDescriber,
    filesOfAnime,
    findAnime,
    isOfHost,
    mainEpisode,
    playableFiles,
    torrentAvailability,
} from "./anime"
import { anidbIdOf } from "./metadata"
import { noteListChange } from "./offline-sync"

/** IDs of media whose missing episodes the user doesn't want to see. */
const silencedMedia = () => new Set<number>()

/** Maximum number of missing episodes of an anime that are listed individually. More are shown as one group. */
const MAX_MISSING_ONE_BY_ONE = 3
/**
 * In seconds.
 */
const TWO_WEEKS = 14 * 86_400

/**
 * Returns undefined if there are no files, which clients see as an entry without library data.
 * Only main episodes are counted, so specials and openings don't add to the numbers. With files of
 * episodes 1 to 5 and a progress of 3, `unwatchedCount` is 2 and `mainFileCount` is 5. The shared
 * path is simply the folder of the first file.
 */
export function summariseFiles(files: SampleFile[], progress = 0): EntryLibraryData | undefined {
    const [first] = files
    if (!first) return undefined
    const main = files.filter(({ metadata }) => metadata.type === "main")
    return {
        allFilesLocked: files.every(({ locked }) => locked),
        sharedPath: dirname(first.path),
        unwatchedCount: main.filter(({ metadata }) => metadata.episode > progress).length,
        mainFileCount: main.length,
    }
}

/** Returns the file of the next episode to watch. */
export const nextFile = ({ listEntry }: SampleAnime, files: SampleFile[]) =>
    files.find(({ metadata }) => metadata.type === "main" && metadata.episode === (listEntry?.progress ?? 0) + 1)

function describeEntry(state: ServerState, anime: SampleAnime): AnimeEntry {
    const { media, listEntry } = anime
    // These can be files of a Covena host if the user has none. The two kinds aren't mixed, so
    // checking the first file is enough to mark the whole entry.
    const files = playableFiles(state, media.id)
    // Shared by the episodes, the next episode and the downloads, so that the metadata is looked
    // up once per entry.
    const describe = episodeDescriber(state, anime)
    const next = nextFile(anime, files)
    return {
        mediaId: media.id,
        media,
        listData: condenseListEntry(listEntry),
        libraryData: summariseFiles(files, listEntry?.progress),
        downloadInfo: suggestDownloads(anime, files, describe),
        episodes: files
            .map((file) => describe(file, file))
            .sort((one, other) => Number(one.episodeNumber) - Number(other.episodeNumber)),
        nextEpisode: next && describe(next, next),
        localFiles: files,
        anidbId: anidbIdOf(media),
        ...(isOfHost(state, files[0]) && { _isCovenaEntry: true }),
    }
}

function suggestDownloads(
    anime: SampleAnime,
    files: SampleFile[],
    describe: ReturnType<typeof episodeDescriber>,
): EntryDownloadInfo {
    const { media, listEntry } = anime
    const missing = missingNumbers(anime, files)
    // An unknown episode count becomes NaN, which isn't greater than 1, so no batch is offered.
    // `batchAll` also requires that every episode is missing: with 12 episodes, a single file or a
    // progress of 1 leaves 11 missing and makes it false.
    const canBatch = media.status === "FINISHED" && Number(media.episodes) > 1
    return {
        episodesToDownload: missing.map((episodeNumber) => ({
            episode: describe(mainEpisode(episodeNumber)),
            episodeNumber,
        })),
        canBatch,
        batchAll: canBatch && missing.length === media.episodes,
        hasInaccurateSchedule: media.id === SPECIAL_ANIME.withInaccurateSchedule,
        rewatch: listEntry?.status === "REPEATING",
        absoluteOffset: 0,
    }
}

/** Returns the numbers of the aired episodes that the user hasn't watched and that have no file. */
function missingNumbers({ media, listEntry }: SampleAnime, files: SampleFile[]): number[] {
    // Compares AniDB numbers as text, so a special "S2" doesn't count as a file of episode 2.
    const present = new Set(files.map(({ metadata }) => metadata.aniDBEpisode))
    const progress = listEntry?.progress ?? 0
    // With 6 aired episodes and a progress of 3, the length is 3 and the numbers are 4, 5 and 6.
    // If the progress exceeds the aired episodes, the negative length is treated as 0 and the
    // result is empty.
    const unwatched = Array.from({ length: airedEpisodes(media) - progress }, (_, index) => progress + index + 1)
    return unwatched.filter((number) => !present.has(String(number)))
}

/**
 * Up to three missing episodes get a record each, with their torrent availability. From four on, a
 * single record based on the first one stands for all of them.
 */
function missingEpisodes(state: ServerState, anime: SampleAnime, files: SampleFile[]): AnimeEntryEpisode[] {
    const numbers = missingNumbers(anime, files)
    const describe = episodeDescriber(state, anime)
    const [first = 0] = numbers
    if (numbers.length > MAX_MISSING_ONE_BY_ONE) {
        // Names the first and the last number, even if there are gaps: for 5, 6, 7 and 9, the
        // title is "Episodes 5 to 9".
        const displayTitle = `Episodes ${first} to ${numbers.at(-1)}`
        // The title must come after the spread, which contains the title of the first episode
        // alone.
        return [{ ...describe(mainEpisode(first)), displayTitle, isMissingGroup: true }]
    }
    return numbers.map((number) => ({
        ...describe(mainEpisode(number)),
        torrentAvailability: torrentAvailability(state, anime.media.id, number),
    }))
}

/**
 * ISO dates sort correctly as text. Episodes without a date get an empty string, which puts them
 * last when the newest come first.
 */
const airDateOf = ({ episodeMetadata }: AnimeEntryEpisode) => episodeMetadata?.airDate ?? ""

export const animeEntriesOperations: Operations<"ANIME_ENTRIES"> = {
    GetAnimeEntry: ({ state, params }) => describeEntry(state, findAnime(state, params.id)),
    // Any action other than "unmatch" toggles the lock.
    AnimeEntryBulkAction({ state }, { mediaId, action }: AnimeEntryBulkActionRequest) {
        const files = filesOfAnime(state, mediaId)
        // Determined before the loop, so that all files end up in the same state. If just some are
        // locked, the rest are locked too; they are unlocked only if all of them were locked.
        const isLocked = files.every(({ locked }) => locked)
        for (const file of files) {
            if (action === "unmatch") file.mediaId = 0
            else file.locked = !isLocked
        }
    },
    OpenAnimeEntryInExplorer() {},
    // Suggests up to eight anime whose names match the parsed title of a file directly in the
    // folder. Files in subfolders aren't considered.
    FetchAnimeEntrySuggestions({ state }, { dir }: FetchAnimeEntrySuggestionsRequest) {
        const titles = state
            .get(libraryFiles)
            .scanned.filter(({ path }) => dirname(path) === dir)
            .map(({ parsedInfo }) => parsedInfo?.title ?? "")
        const media = state.get(sampleLibrary).anime.map((each) => each.media)
        // Files without a parsed title are skipped, so they suggest nothing.
        return media.filter((each) => titles.some((title) => title && hasWords(each, title))).slice(0, 8)
    },
    AnimeEntryManualMatch({ state }, { paths, mediaId }: AnimeEntryManualMatchRequest) {
        // The result isn't needed. The call rejects an unknown ID with a 404 failure before any
        // file is changed.
        findAnime(state, mediaId)
        for (const file of state.get(libraryFiles).scanned) {
            if (!paths.includes(file.path)) continue
            // A missing or unreadable number, and also 0, becomes 1.
            const episode = Number(file.parsedInfo?.episode) || 1
            // Changes the scanned file in place and replaces its metadata as a whole, so a file
            // that was a special before becomes a main episode.
            Object.assign(file, { mediaId, locked: true, ignored: false, ...mainEpisode(episode) })
        }
    },
    // Considers anime that are in progress, still being released and represented by at least one
    // file. An anime without files is therefore not reported, however many episodes have aired.
    GetMissingEpisodes({ state }) {
        const files = groupByMedia(shownFiles(state))
        const silenced = state.get(silencedMedia)
        const missing = state
            .get(sampleLibrary)
            .anime.filter((each) => isInProgress(each) && each.media.status === "RELEASING" && files.has(each.media.id))
            .flatMap((each) => missingEpisodes(state, each, files.get(each.media.id) ?? []))
            .sort((one, other) => airDateOf(other).localeCompare(airDateOf(one)))
        // Splits one sorted list in two, so both parts keep the order by date, and an episode is
        // in exactly one of them.
        const isSilenced = ({ baseAnime }: AnimeEntryEpisode) => silenced.has(Number(baseAnime?.id))
        return {
            episodes: missing.filter((episode) => !isSilenced(episode)),
            silencedEpisodes: missing.filter(isSilenced),
        }
    },
    GetUpcomingEpisodes({ state }) {
        // Rounded down to whole seconds, because `timeUntilAiring` is a difference from it.
        const now = Math.floor(Date.now() / 1000)
        const followed = state.get(sampleLibrary).anime.filter(isInProgress)
        // Two weeks can contain several episodes of an anime. The filter keeps just the one that
        // the media names as its next.
        return {
            episodes: airingsBetween(followed, now, now + TWO_WEEKS)
                .filter(({ anime, episode }) => episode === anime.media.nextAiringEpisode?.episode)
                .map(({ anime, episode, airingAt }) => ({
                    mediaId: anime.media.id,
                    episodeNumber: episode,
                    timeUntilAiring: airingAt - now,
                    baseAnime: anime.media,
                    episodeMetadata: episodeDescriber(state, anime)(mainEpisode(episode)).episodeMetadata,
                })),
        }
    },
    GetAnimeEntrySilenceStatus({ state, params }) {
        const mediaId = Number(params.id)
        // Null tells clients that the anime isn't silenced.
        return state.get(silencedMedia).has(mediaId) ? { mediaId } : null
    },
    ToggleAnimeEntrySilenceStatus({ state }, { mediaId }: ToggleAnimeEntrySilenceStatusRequest) {
        const silenced = state.get(silencedMedia)
        // Set.delete returns whether the ID was there. If it wasn't, nothing has been removed and
        // the ID is added, which makes this a toggle.
        if (!silenced.delete(mediaId)) silenced.add(mediaId)
    },
    UpdateAnimeEntryProgress({ state }, request: UpdateAnimeEntryProgressRequest) {
        const anime = findAnime(state, request.mediaId)
        reachProgress(anime, request.episodeNumber, anime.media.episodes)
        // Reached only if the anime was found, since findAnime throws otherwise.
        noteListChange(state)
    },
    /** Clients use this operation for manga as well. */
    UpdateAnimeEntryRepeat({ state }, { mediaId, repeat }: UpdateAnimeEntryRepeatRequest) {
        // Manga are looked up first, so findAnime, which throws for unknown IDs, runs only if no
        // manga has this ID.
        editListEntry(findWork(state.get(sampleLibrary), "manga", mediaId) ?? findAnime(state, mediaId), { repeat })
        noteListChange(state)
    },
}
