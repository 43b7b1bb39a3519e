import type {
    LocalAddTrackedMediaRequest,
    LocalRemoveTrackedMediaRequest,
    LocalSetHasLocalChangesRequest,
    LocalSyncQueueState,
    SetOfflineModeRequest,
    TrackedMediaItem,
} from "@/core/records/offline-sync"
import { readableSize } from "../library/readable-size"
import { findWork, type SampleLibrary } from "../library/sample-library"
import type { Call, Operations } from "../operation"
import { type ServerState, sampleLibrary } from "../server-state"

type MediaReference = LocalRemoveTrackedMediaRequest

const TIME_PER_MEDIA = 1200
const SIZE_PER_MEDIA = 4_300_000

export const offlineCopies = () => ({
    isOffline: false,
    hasLocalChanges: false,
    tracked: [] as TrackedMediaItem[],
    /** They wait to be saved. */
    queue: [] as MediaReference[],
})

/** Without a connection only the saved media are there. */
export function reachableLibrary(state: ServerState): SampleLibrary {
    const library = state.get(sampleLibrary)
    const { isOffline, tracked } = state.get(offlineCopies)
    if (!isOffline) return library
    const saved = new Set(tracked.map(({ mediaId }) => mediaId))
    return {
        anime: library.anime.filter(({ media }) => saved.has(media.id)),
        manga: library.manga.filter(({ media }) => saved.has(media.id)),
    }
}

/** AniList learns of a change only when there is a connection. */
export function noteListChange(state: ServerState) {
    const copies = state.get(offlineCopies)
    if (copies.isOffline) copies.hasLocalChanges = true
}

const refersTo = (one: MediaReference) => (other: { mediaId?: number | null; type?: string | null }) =>
    one.mediaId === other.mediaId && one.type === other.type

function saveCopy(state: ServerState, reference: MediaReference): TrackedMediaItem {
    const work = findWork(state.get(sampleLibrary), reference.type, reference.mediaId)
    const entry = work && { ...work.listEntry, media: work.media }
    return { ...reference, [reference.type === "anime" ? "animeEntry" : "mangaEntry"]: entry }
}

/** Saves one media after the other, and tells the clients how far it is. */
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
    call.push("sync-local-queue-state", readQueue(call.state))
    if (copies.queue.length) setTimeout(saveNext, TIME_PER_MEDIA, call).unref()
    else call.push("sync-local-finished", null)
}

function readQueue(state: ServerState): LocalSyncQueueState {
    const { queue } = state.get(offlineCopies)
    const tasks = (type: string) =>
        Object.fromEntries(queue.filter((each) => each.type === type).map(({ mediaId }) => [mediaId, {}]))
    return { animeTasks: tasks("anime"), mangaTasks: tasks("manga") }
}

export const offlineSyncOperations: Operations<"LOCAL"> = {
    SetOfflineMode({ state }, { enabled }: SetOfflineModeRequest) {
        state.get(offlineCopies).isOffline = enabled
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
        saveInTurn(
            call,
            tracked.map(({ mediaId, type }) => ({ mediaId: Number(mediaId), type: type ?? "anime" })),
        )
    },
    LocalGetSyncQueueState: ({ state }) => readQueue(state),
    LocalSyncAnilistData({ state }) {
        state.get(offlineCopies).hasLocalChanges = false
    },
    LocalSetHasLocalChanges({ state }, { updated }: LocalSetHasLocalChangesRequest) {
        state.get(offlineCopies).hasLocalChanges = updated
    },
    LocalGetHasLocalChanges: ({ state }) => state.get(offlineCopies).hasLocalChanges,
    LocalGetLocalStorageSize: ({ state }) => readableSize(state.get(offlineCopies).tracked.length * SIZE_PER_MEDIA),
    LocalSyncSimulatedDataToAnilist() {},
}
