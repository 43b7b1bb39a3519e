import type { AnilistList } from "@/core/records/anilist-collection"
import type { AnilistListMangaVariables } from "@/core/records/anilist-page"
import type { ListStatus } from "@/core/records/list-entry"
import type { MangaCollection, MangaMedia, UpdateMangaProgressRequest } from "@/core/records/manga"
import { condenseListEntry, isInProgress, reachProgress } from "../library/list-entries"
import { describeWork } from "../library/media-details"
import { searchMedia } from "../library/media-search"
import { findWork, type SampleManga } from "../library/sample-library"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { knownToAnilist, type ServerState, sampleLibrary } from "../server-state"
import { noteListChange, reachableLibrary } from "./offline-sync"

const LIST_NAMES: Record<ListStatus, string> = {
    CURRENT: "Reading",
    REPEATING: "Rereading",
    PLANNING: "Planning",
    PAUSED: "Paused",
    COMPLETED: "Completed",
    DROPPED: "Dropped",
}
const STATUSES = Object.keys(LIST_NAMES) as ListStatus[]

export function findManga(state: ServerState, id: number | string): SampleManga {
    const manga = findWork(state.get(sampleLibrary), "manga", Number(id))
    if (!manga) throw new RequestFailure(404, `There is no manga ${id}`)
    return manga
}

const listedManga = (state: ServerState) => reachableLibrary(state).manga.filter(({ listEntry }) => listEntry)

/** Manga that are being reread are in the same list as those that are being read. */
function readCollection(state: ServerState): MangaCollection {
    const listed = listedManga(state)
    const lists = STATUSES.filter((status) => status !== "REPEATING").map((status) => ({
        type: status,
        status,
        entries: listed
            .filter((manga) => (isInProgress(manga) ? "CURRENT" : manga.listEntry?.status) === status)
            .map(describeEntry),
    }))
    return { lists: lists.filter(({ entries }) => entries.length) }
}

const describeEntry = ({ media, listEntry }: SampleManga) => ({
    mediaId: media.id,
    media,
    listData: condenseListEntry(listEntry),
})

function readRawCollection({ state }: Call) {
    const listed = listedManga(state)
    const lists: AnilistList<MangaMedia>[] = STATUSES.map((status) => ({
        name: LIST_NAMES[status],
        isCustomList: false,
        status,
        entries: listed
            .filter(({ listEntry }) => listEntry?.status === status)
            .map(({ media, listEntry }) => ({ ...listEntry, media })),
    }))
    return { MediaListCollection: { lists: lists.filter(({ entries }) => entries?.length) } }
}

export const mangaOperations: Operations<"MANGA"> = {
    GetMangaCollection: ({ state }) => readCollection(state),
    GetAnilistMangaCollection: readRawCollection,
    GetRawAnilistMangaCollection: readRawCollection,
    GetRawAnilistMangaCollectionTags: ({ state }) =>
        Object.fromEntries(reachableLibrary(state).manga.map(({ media, tags }) => [media.id, tags])),
    AnilistListManga: ({ state }, variables: AnilistListMangaVariables) =>
        searchMedia(knownToAnilist(state).manga, variables),
    GetMangaEntry: ({ state, params }) => describeEntry(findManga(state, params.id)),
    GetMangaEntryDetails: ({ state, params }) => describeWork(state.get(sampleLibrary), findManga(state, params.id)),
    UpdateMangaProgress({ state }, { mediaId, chapterNumber }: UpdateMangaProgressRequest) {
        const manga = findManga(state, mediaId)
        reachProgress(manga, chapterNumber, manga.media.chapters)
        noteListChange(state)
    },
}
