/*
 * Answers the application's AniList operations from the sample library in the server's state.
 * Lists aren't stored: they are rebuilt for each request from the `listEntry` of each anime, so
 * removing an entry takes the anime off its list. List reads go through `reachableLibrary`, while
 * searches, details and airings use `knownToAnilist`. Both operations that change an entry call
 * `noteListChange` afterwards.
 */
import type { AnilistAnimeCollection, AnilistList, AnilistListEntry } from "@/core/records/anilist-collection"
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnilistListAnimeVariables, AnilistListRecentAiringAnimeVariables } from "@/core/records/anilist-page"
import type { DeleteAnilistListEntryRequest, EditAnilistListEntryRequest, ListStatus } from "@/core/records/list-entry"
import { airingsBetween } from "../library/airings"
import { editListEntry } from "../library/list-entries"
import { summariseLists } from "../library/list-stats"
import { describeWork } from "../library/media-details"
import { searchMedia, takePage } from "../library/media-search"
import { findWork, type SampleAnime } from "../library/sample-library"
import type { Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { knownToAnilist, type ServerState, sampleLibrary } from "../server-state"
import { findAnime } from "./anime"
import { noteListChange, reachableLibrary } from "./offline-sync"

/**
 * The order of the keys is also the order in which `readLists` returns the lists.
 */
const LIST_NAMES: Record<ListStatus, string> = {
    CURRENT: "Watching",
    REPEATING: "Rewatching",
    PLANNING: "Planning",
    PAUSED: "Paused",
    COMPLETED: "Completed",
    DROPPED: "Dropped",
}

/** The user's custom lists, and which completed anime each of them contains. */
const CUSTOM_LISTS: Record<string, (anime: SampleAnime) => boolean> = {
    "Rainy evenings": ({ tags }) => tags.includes("Iyashikei"),
    "Show these to Haruka": ({ listEntry }) => Number(listEntry?.score) >= 95,
}

const YEAR = 365 * 86_400

/**
 * The toggle changes this object in place and the status operation reads it again, so both rely on
 * `state.get` returning the same object for this function.
 */
const anilistAccess = () => ({ isLive: true })

function readLists(state: ServerState): AnilistList[] {
    const listed = reachableLibrary(state).anime.filter(({ listEntry }) => listEntry)
    return Object.entries(LIST_NAMES).map(([status, name]) => ({
        name,
        isCustomList: false,
        status: status as ListStatus,
        entries: listed.filter(({ listEntry }) => listEntry?.status === status).map(toListEntry),
    }))
}

/**
 * Only completed anime are candidates. They also remain in the "Completed" list, so an anime can
 * occur several times in the raw collection. These lists have no status.
 */
function readCustomLists(state: ServerState): AnilistList[] {
    const completed = reachableLibrary(state).anime.filter(({ listEntry }) => listEntry?.status === "COMPLETED")
    return Object.entries(CUSTOM_LISTS).map(([name, belongs]) => ({
        name,
        isCustomList: true,
        entries: completed.filter(belongs).map(toListEntry),
    }))
}

const toListEntry = ({ media, listEntry }: SampleAnime): AnilistListEntry => ({ ...listEntry, media })

/**
 * Drops lists without entries, so a status that no anime has is missing from the response.
 */
const toCollection = (lists: AnilistList[]): AnilistAnimeCollection => ({
    MediaListCollection: { lists: lists.filter(({ entries }) => entries?.length) },
})

/**
 * Throws before anything is changed if the work doesn't exist. A work without a list entry is
 * accepted. Callers modify the returned object, so it has to be the library's own.
 */
function findListed(state: ServerState, { type, mediaId }: DeleteAnilistListEntryRequest) {
    const work = findWork(state.get(sampleLibrary), type, mediaId)
    if (!work) throw new RequestFailure(404, `There is no ${type} ${mediaId}`)
    return work
}

function listAirings(state: ServerState, variables: AnilistListRecentAiringAnimeVariables) {
    const now = Math.floor(Date.now() / 1000)
    // `notYetAired` can only move the start forward: with a requested start of 1,000 and a current
    // time of 5,000, it becomes 5,000. Otherwise the 0 has no effect.
    const from = Math.max(variables.airingAt_greater ?? now - YEAR, variables.notYetAired ? now : 0)
    const to = variables.airingAt_lesser ?? now + YEAR
    const airings = airingsBetween(knownToAnilist(state).anime, from, to)
    // Has to happen before `takePage`, as reversing afterwards would only reorder the items within
    // a page.
    if (!variables.sort?.includes("TIME")) airings.reverse()
    const { items, pageInfo } = takePage(airings, variables)
    // The id combines anime and episode: episode 5 of anime 21 gets 21005. Ids stay distinct as
    // long as episode numbers are below 1,000. `timeUntilAiring` is negative for episodes that
    // have aired.
    const airingSchedules = items.map(({ anime: { media }, episode, airingAt }) => ({
        id: media.id * 1000 + episode,
        episode,
        airingAt,
        timeUntilAiring: airingAt - now,
        media,
    }))
    return { Page: { pageInfo, airingSchedules } }
}

export const anilistOperations: Operations<"ANILIST"> = {
    GetAnimeCollection: ({ state }) => toCollection(readLists(state)),
    GetRawAnimeCollection: ({ state }) => toCollection([...readLists(state), ...readCustomLists(state)]),
    GetRawAnimeCollectionTags: ({ state }) =>
        Object.fromEntries(reachableLibrary(state).anime.map(({ media, tags }) => [media.id, tags])),
    EditAnilistListEntry({ state }, request: EditAnilistListEntryRequest) {
        // Picks the fields one by one to keep `type` and `mediaId`, which only identify the work,
        // out of the edit.
        const { status, score, progress, startedAt, completedAt } = request
        editListEntry(findListed(state, request), { status, score, progress, startedAt, completedAt })
        noteListChange(state)
    },
    DeleteAnilistListEntry({ state }, request: DeleteAnilistListEntryRequest) {
        // Removes the property itself, which the filters here treat as not being on a list.
        // Repeating the request causes no error.
        delete findListed(state, request).listEntry
        noteListChange(state)
    },
    GetAnilistAnimeDetails({ state, params }): AnilistAnimeDetails {
        const anime = findAnime(state, params.id)
        return { ...describeWork(knownToAnilist(state), anime), studios: { nodes: [anime.studio] } }
    },
    GetAnilistStudioDetails({ state, params }) {
        // An unknown id matches no studio and gives an empty list instead of a failure. The same
        // goes for text that isn't a number, since NaN equals nothing.
        const works = knownToAnilist(state).anime.filter(({ studio }) => studio.id === Number(params.id))
        return { Studio: { media: { nodes: works.map(({ media }) => media) } } }
    },
    AnilistListAnime: ({ state }, variables: AnilistListAnimeVariables) =>
        searchMedia(knownToAnilist(state).anime, variables),
    AnilistListRecentAiringAnime: ({ state }, variables: AnilistListRecentAiringAnimeVariables) =>
        listAirings(state, variables),
    AnilistListMissedSequels({ state }) {
        const { anime } = state.get(sampleLibrary)
        const completed = anime.filter(({ listEntry }) => listEntry?.status === "COMPLETED")
        const sequels = completed.flatMap(({ relations }) =>
            relations.filter(({ relationType }) => relationType === "SEQUEL").map(({ mediaId }) => mediaId),
        )
        // Any list entry, even a dropped one, rules a sequel out. Only direct sequels count: after
        // completing just the first season, the second is reported, but not a third that is
        // related only to the second. Filtering the library instead of mapping the ids prevents
        // duplicates when two completed anime share a sequel.
        const missed = anime.filter(({ media, listEntry }) => !listEntry && sequels.includes(media.id))
        return missed.map(({ media }) => media)
    },
    GetAniListStats: ({ state }) => summariseLists(state.get(sampleLibrary)),
    GetAnilistCacheLayerStatus: ({ state }) => state.get(anilistAccess).isLive,
    ToggleAnilistCacheLayerStatus({ state }) {
        const access = state.get(anilistAccess)
        access.isLive = !access.isLive
    },
}
