/*
 * Declares the playlist hooks. Creating and deleting send the caller's request as it is, whereas
 * an update is first merged into the playlist that the server currently stores. Each of the three
 * refetches the playlists afterwards.
 */
import type {
    CreatePlaylistRequest,
    DeletePlaylistRequest,
    Playlist,
    PlaylistEpisode,
    UpdatePlaylistRequest,
} from "../records/playlist"
import { isSamePlaylistEpisode } from "../state/playlist-episode"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, query } from "./hook-factories"
import { loadRecord } from "./load-record"
import { requireRecord, usePendingChanges, useRecordChange } from "./record-change"
import { invalidate, success } from "./success-steps"

const refetchPlaylists = invalidate("PLAYLIST", "GetPlaylists")

export const useGetPlaylists = query("PLAYLIST", "GetPlaylists").returnsList<Playlist>()

/** Loads the episodes of an anime that can be added to a playlist. */
export const useGetPlaylistEpisodes = query("PLAYLIST", "GetPlaylistEpisodes").returnsList<PlaylistEpisode>()

export const useCreatePlaylist = mutation("PLAYLIST", "CreatePlaylist").sends<CreatePlaylistRequest>({
    onSuccess: [refetchPlaylists, success("Playlist created")],
})

const loadPlaylists = loadRecord("PLAYLIST", "GetPlaylists").returns<Playlist[]>()

/**
 * `mutate` takes the `dbId` of a playlist and its changed members. Episodes that the stored playlist already contains
 * keep their watched state. `complete` fills in members that the stored playlist lacks.
 */
export function useUpdatePlaylist(complete = (playlist: Playlist) => playlist) {
    // All playlists share one record name, so updates of two different playlists are also sent one
    // after another, each built from a freshly loaded list.
    return useRecordChange(API_ENDPOINTS.PLAYLIST.UpdatePlaylist, {
        record: "playlists",
        // Only null or undefined members fall back to the stored ones. An empty `episodes` list is
        // therefore sent as it is and clears the playlist.
        build: async ({ dbId, name, episodes }: Playlist): Promise<UpdatePlaylistRequest> => {
            const found = (await loadPlaylists())?.find((playlist) => playlist.dbId === dbId)
            const stored = complete(requireRecord(found, "This playlist doesn't exist any more"))
            return {
                dbId: dbId ?? 0,
                name: name ?? stored.name ?? "",
                episodes: withStoredMarks(episodes, stored.episodes) ?? stored.episodes ?? [],
            }
        },
        onSuccess: [success("Playlist updated")],
        refetches: [refetchPlaylists],
    })
}

/**
 * An update stays pending until its refetch has finished, so this is true until the reloaded
 * playlists have arrived.
 */
export function useIsPlaylistBeingSaved(dbId: Playlist["dbId"]): boolean {
    const changes = usePendingChanges<Playlist>([API_ENDPOINTS.PLAYLIST.UpdatePlaylist.key])
    return changes.some((change) => change.dbId === dbId)
}

/**
 * The chosen list decides which episodes remain and in what order; the stored one supplies only
 * `isCompleted`. An episode stored as completed but chosen with `isCompleted: false` is sent as
 * completed. Without a chosen list the result is undefined, which makes the caller keep the stored
 * episodes.
 */
function withStoredMarks(chosen: Playlist["episodes"], stored: Playlist["episodes"]): PlaylistEpisode[] | undefined {
    return chosen?.map((episode) => {
        const known = stored?.find((other) => isSamePlaylistEpisode(other, episode))
        return known ? { ...episode, isCompleted: known.isCompleted } : episode
    })
}

export const useDeletePlaylist = mutation("PLAYLIST", "DeletePlaylist").sends<DeletePlaylistRequest>({
    onSuccess: [refetchPlaylists, success("Playlist deleted")],
})
