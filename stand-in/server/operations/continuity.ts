/*
 * Provides the positions at which the user stopped watching, as a record keyed by media ID. The
 * history is derived from the list entries of the sample library, and the operations only read it.
 */
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import { Random } from "../library/random"
import type { Operations } from "../operation"
import { type ServerState, sampleLibrary } from "../server-state"

/** The initial history contains a position in the middle of an episode for most anime that the user is watching. */
export function watchHistory(state: ServerState): ContinuityWatchHistory {
    const history: ContinuityWatchHistory = {}
    for (const { media, listEntry } of state.get(sampleLibrary).anime) {
        // Each anime has its own generator, built from its ID, so the draws for one anime don't
        // depend on how many came before.
        const random = new Random(media.id * 3)
        if (listEntry?.status !== "CURRENT" || random.chance(0.2)) continue
        // Converts minutes to seconds. For 24 minutes this is 1440, and the position falls between
        // 115 and 1224.
        const duration = media.duration * 60
        history[media.id] = {
            mediaId: media.id,
            episodeNumber: listEntry.progress + 1,
            currentTime: Math.round(duration * random.between(0.08, 0.85)),
            duration,
            timeUpdated: new Date(Number(listEntry.updatedAt) * 1000).toISOString(),
        }
    }
    return history
}

export const continuityOperations: Operations<"CONTINUITY"> = {
    GetContinuityWatchHistory: ({ state }) => state.get(watchHistory),
    GetContinuityWatchHistoryItem({ state, params }) {
        const item = state.get(watchHistory)[params.id]
        // An anime without a position gives `found: false` and no item, rather than a failure.
        return { found: Boolean(item), item }
    },
}
