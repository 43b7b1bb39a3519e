import type {
    LocalAddTrackedMediaRequest,
    LocalRemoveTrackedMediaRequest,
    LocalSetHasLocalChangesRequest,
    LocalSyncQueueState,
    SetOfflineModeRequest,
    TrackedMediaItem,
} from "@/core/records/offline-sync"
import { isInProgress } from "../library/list-entries"
import { readableSize } from "../library/readable-size"
import { findWork, type SampleLibrary } from "../library/sample-library"
import type { Call, Operations } from "../operation"
import { libraryFiles, type ServerState, sampleLibrary } from "../server-state"
import { chapterDownloads } from "./chapter-queue"

type MediaReference = LocalRemoveTrackedMediaRequest

const TIME_PER_MEDIA = 1200
const SIZE_PER_MEDIA = 4_300_000

export const offlineMode = () => ({ isOffline: false, hasLocalChanges: false })

/** Initially, some of the anime and manga that the user has started are saved for offline use. */
function offlineCopies(state: ServerState) {
    const withFiles = new Set(state.get(libraryFiles).scanned.map(({ mediaId }) => mediaId))
    const watched = state.get(sampleLibrary).anime.filter((each) => isInProgress(each) && withFiles.has(each.media.id))
    const read = new Set(state.get(chapterDownloads).done.map(({ mediaId }) => mediaId))
    const saved: MediaReference[] = [
        ...watched.map(({ media }) => ({ mediaId: media.id, type: "anime" }) as const),
        ...[...read].map((mediaId) => ({ mediaId, type: "manga" }) as const),
    ].filter((_, index) => index % 2)
    return {
        tracked: saved.map((reference) => saveCopy(state, reference)),
        /** Media that are waiting to be saved. */
        queue: [] as MediaReference[],
    }
}

/** Returns the whole library, or only the saved media in offline mode. */
export function reachableLibrary(state: ServerState): SampleLibrary {
    const library = state.get(sampleLibrary)
    if (!state.get(offlineMode).isOffline) return library
    const saved = new Set(state.get(offlineCopies).tracked.map(({ mediaId }) => mediaId))
    return {
        anime: library.anime.filter(({ media }) => saved.has(media.id)),
        manga: library.manga.filter(({ media }) => saved.has(media.id)),
    }
}

/**
 * In offline mode, updates the saved copies of the user's list entries, and records that AniList hasn't received the
 * change.
 */
export function noteListChange(state: ServerState) {
    const mode = state.get(offlineMode)
    if (!mode.isOffline) return
    mode.hasLocalChanges = true
    const copies = state.get(offlineCopies)
    copies.tracked = copies.tracked.map((item) => saveCopy(state, toReference(item)))
}

const refersTo = (one: MediaReference) => (other: { mediaId?: number | null; type?: string | null }) =>
    one.mediaId === other.mediaId && one.type === other.type

const toReference = ({ mediaId, type }: TrackedMediaItem): MediaReference => ({
    mediaId: Number(mediaId),
    type: type ?? "anime",
})

function saveCopy(state: ServerState, reference: MediaReference): TrackedMediaItem {
    const work = findWork(state.get(sampleLibrary), reference.type, reference.mediaId)
    const entry = work && { ...work.listEntry, media: work.media }
    return { ...reference, [reference.type === "anime" ? "animeEntry" : "mangaEntry"]: entry }
}

/** Saves media one after the other and reports the progress to the clients. */
function saveInTurn(call: Call, references: MediaReference[]) {
    const { queue } = call.state.get(offlineCopies)
    const wasIdle = !queue.length
    queue.push(...references)
    call.push("sync-local-queue-state", readQueue(call.state))
    if (wasIdle && queue.length) setTimeout(saveNext, TIME_PER_MEDIA, call).unref()
}

function saveNext(call: Call) {
    const copies = call.state.get(offlineCopies)
    const reference = copies.queue.shift()
    const position = reference ? copies.tracked.findIndex(refersTo(reference)) : -1
    if (reference && position >= 0) copies.tracked[position] = saveCopy(call.state, reference)
    if (!copies.queue.length) return call.push("sync-local-finished", null)
    call.push("sync-local-queue-state", readQueue(call.state))
    setTimeout(saveNext, TIME_PER_MEDIA, call).unref()
}

function readQueue(state: ServerState): LocalSyncQueueState {
    const { queue } = state.get(offlineCopies)
    const tasks = (type: string) =>
        Object.fromEntries(queue.filter((each) => each.type === type).map(({ mediaId }) => [mediaId, {}]))
    return { animeTasks: tasks("anime"), mangaTasks: tasks("manga") }
}

export const offlineSyncOperations: Operations<"LOCAL"> = {
    SetOfflineMode({ state }, { enabled }: SetOfflineModeRequest) {
        state.get(offlineMode).isOffline = enabled
        return enabled
    },
    LocalGetTrackedMediaItems: ({ state }) => state.get(offlineCopies).tracked,
    LocalAddTrackedMedia(call, { media }: LocalAddTrackedMediaRequest) {
        const { tracked } = call.state.get(offlineCopies)
        const added = media.filter((each) => !tracked.some(refersTo(each)))
        tracked.push(...added.map((each) => saveCopy(call.state, each)))
        saveInTurn(call, added)
    },
    LocalRemoveTrackedMedia({ state }, reference: LocalRemoveTrackedMediaRequest) {
        const copies = state.get(offlineCopies)
        copies.tracked = copies.tracked.filter((item) => !refersTo(reference)(item))
    },
    LocalGetIsMediaTracked({ state, params: { id, type } }) {
        const reference = { mediaId: Number(id), type: type as MediaReference["type"] }
        return state.get(offlineCopies).tracked.some(refersTo(reference))
    },
    LocalSyncData(call) {
        const { tracked } = call.state.get(offlineCopies)
        saveInTurn(call, tracked.map(toReference))
    },
    LocalGetSyncQueueState: ({ state }) => readQueue(state),
    /** Doesn't reset `hasLocalChanges`, because the client does that itself. */
    LocalSyncAnilistData() {},
    LocalSetHasLocalChanges({ state }, { updated }: LocalSetHasLocalChangesRequest) {
        state.get(offlineMode).hasLocalChanges = updated
    },
    LocalGetHasLocalChanges: ({ state }) => state.get(offlineMode).hasLocalChanges,
    LocalGetLocalStorageSize: ({ state }) => readableSize(state.get(offlineCopies).tracked.length * SIZE_PER_MEDIA),
    LocalSyncSimulatedDataToAnilist() {},
}
