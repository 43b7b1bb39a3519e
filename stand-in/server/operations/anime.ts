/*
 * Provides the lookups that other operations build on, from finding an anime and its files to
 * describing its episodes, and serves the full episode list of an anime. An episode's record is
 * made from file metadata, real or created by mainEpisode, whose AniDB number selects the details.
 * This lets episodes without a file be described in the same way as those with one. Simulated
 * torrent searches keep their starting times in the server state.
 */
import type { AnimeEntryEpisode, TorrentAvailability } from "@/core/records/anime-entry"
import type { SampleFile } from "../library/local-files"
import { airedEpisodes, findWork, type SampleAnime } from "../library/sample-library"
import type { Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { libraryFiles, type ServerState, sampleLibrary } from "../server-state"
import { episodeMetadata, knownEpisodes } from "./metadata"
import { serverSettings } from "./stored-settings"

/**
 * Accepts text as well, because IDs from request paths arrive as strings. Callers needn't check
 * the result, as an unknown ID ends the request with a 404 failure.
 */
export function findAnime(state: ServerState, id: number | string): SampleAnime {
    const anime = findWork(state.get(sampleLibrary), "anime", Number(id))
    if (!anime) throw new RequestFailure(404, `There is no anime ${id}`)
    return anime
}

/**
 * The array is new, but it contains the stored file objects, so changes that callers make to a
 * file affect the library.
 */
export const filesOfAnime = (state: ServerState, mediaId: number) =>
    state.get(libraryFiles).scanned.filter((file) => file.mediaId === mediaId && !file.ignored)

/** Returns the user's own files of an anime. If there are none, returns those that a Covena host shares. */
export function playableFiles(state: ServerState, mediaId: number) {
    const own = filesOfAnime(state, mediaId)
    return own.length ? own : state.get(libraryFiles).ofHost.filter((file) => file.mediaId === mediaId)
}

/**
 * Compares objects, not paths, so a copy of a host's file isn't recognised.
 */
export const isOfHost = (state: ServerState, file: SampleFile | undefined) =>
    Boolean(file && state.get(libraryFiles).ofHost.includes(file))

/**
 * Returns a function that creates the records of an anime's episodes. The anime's metadata is read only once for all of
 * them.
 */
export function episodeDescriber(state: ServerState, anime: SampleAnime) {
    const { media } = anime
    const known = knownEpisodes(state, anime)
    const showsFiller = state.get(episodeMetadata).fillerMarked.has(media.id)

    // Without `localFile`, the record describes an episode that has no file. `file` is needed in
    // either case, since it supplies the numbers.
    return (file: Pick<SampleFile, "metadata">, localFile?: SampleFile): AnimeEntryEpisode => {
        const { type, episode, aniDBEpisode } = file.metadata
        // Keys are AniDB numbers as text, such as "5" or "S2". A main episode that isn't found is
        // marked invalid, while a special merely lacks details.
        const details = known.get(aniDBEpisode)
        // Episode IDs are derived from the media ID: episode 5 of anime 1013 gets 1013005. Other
        // types than main episodes have a progress number of 0.
        return {
            type,
            displayTitle: displayTitle(anime, file),
            episodeTitle: details?.title,
            episodeNumber: episode,
            progressNumber: type === "main" ? episode : 0,
            aniDBEpisode,
            isInvalid: type === "main" && !details,
            localFile,
            fileMetadata: localFile?.metadata,
            episodeMetadata: details && {
                anidbId: media.id * 1000 + episode,
                image: details.image,
                airDate: details.airDate.toISOString().slice(0, 10),
                length: details.lengthInMinutes,
                summary: details.summary,
                isFiller: showsFiller && details.isFiller,
            },
            baseAnime: media,
            ...(isOfHost(state, localFile) && { _isCovenaEpisode: true }),
        }
    }
}

function displayTitle({ media }: SampleAnime, { metadata }: Pick<SampleFile, "metadata">): string {
    // Openings, endings and the like are shown by their AniDB number.
    if (metadata.type === "nc") return metadata.aniDBEpisode
    if (metadata.type === "special") return `Special ${metadata.episode}`
    return media.format === "MOVIE" ? media.title.userPreferred : `Episode ${metadata.episode}`
}

/**
 * Creates the metadata of a main episode, for which the number and the AniDB number agree: 5 and
 * "5".
 */
export const mainEpisode = (episode: number) => ({
    metadata: { episode, aniDBEpisode: String(episode), type: "main" as const },
})

/**
 * In milliseconds.
 */
const SEARCH_TIME = 4000
const RESULTS: TorrentAvailability[] = ["available", "available", "waiting", "available", "unknown"]

/** Time of the first torrent search for each episode. */
const torrentSearches = () => new Map<string, number>()

/** Simulates a search for an episode's torrents: returns "checking" for a few seconds, and then a fixed result. */
export function torrentAvailability(state: ServerState, mediaId: number, episode: number) {
    // If the setting is off, no time is recorded, so a search starts only once the setting is on.
    if (!state.get(serverSettings).library?.showTorrentAvailability) return undefined
    const searches = state.get(torrentSearches)
    const key = `${mediaId} ${episode}`
    // Later calls reuse the first time. Otherwise, a client that asks repeatedly would get
    // "checking" forever.
    const begin = searches.get(key) ?? Date.now()
    searches.set(key, begin)
    // The result depends on the IDs alone and thus stays the same: for anime 1013 and episode 4,
    // 1017 % 5 is 2, which gives "waiting".
    return Date.now() - begin < SEARCH_TIME ? "checking" : RESULTS[(mediaId + episode) % RESULTS.length]
}

export const animeOperations: Operations<"ANIME"> = {
    GetAnimeEpisodeCollection({ state, params }) {
        const anime = findAnime(state, params.id)
        const describe = episodeDescriber(state, anime)
        // If several files have the same AniDB number, the last one is used.
        const files = new Map(playableFiles(state, anime.media.id).map((file) => [file.metadata.aniDBEpisode, file]))
        // Covers every aired episode, with or without a file. Specials aren't included.
        const numbers = Array.from({ length: airedEpisodes(anime.media) }, (_, index) => index + 1)
        return {
            episodes: numbers.map((number) => describe(mainEpisode(number), files.get(String(number)))),
            hasMappingError: !knownEpisodes(state, anime).size,
        }
    },
}
