/*
 * Hooks that load the library collection and its schedule, and one that adds unknown media. Adding
 * reports success first, then starts a refresh of the AniList collection, whose own follow-up step
 * refetches the explorer's file tree.
 */
import type { AddUnknownMediaRequest, LibraryCollection, ScheduleItem } from "../records/library-collection"
import { useRefreshAnimeCollection } from "./anilist"
import { mutation, query } from "./hook-factories"
import { invalidate, success, withoutWaiting } from "./success-steps"
import { pollWhileChecking } from "./torrent-availability-polling"

/**
 * A collection without a `stream` section yields undefined in place of a list here.
 */
export const useGetLibraryCollection = query("ANIME_COLLECTION", "GetLibraryCollection").returns<LibraryCollection>({
    refetchInterval: pollWhileChecking(({ stream }) => [stream?.continueWatchingList]),
})

export const useGetAnimeCollectionSchedule = query(
    "ANIME_COLLECTION",
    "GetAnimeCollectionSchedule",
).returnsList<ScheduleItem>()

const useSendUnknownMedia = mutation("ANIME_COLLECTION", "AddUnknownMedia").sends<AddUnknownMediaRequest>({
    onSuccess: [success("Media added successfully")],
})

/** Adds media to the user's AniList lists, then makes the server reload these lists. */
export function useAddUnknownMedia() {
    const { mutate: refresh } = useRefreshAnimeCollection(
        withoutWaiting(invalidate("LIBRARY_EXPLORER", "GetLibraryExplorerFileTree")),
    )
    // The arrow function calls `refresh` without arguments, whatever the callback itself receives.
    return useSendUnknownMedia(() => refresh())
}
