import type {
    CreatePlaylistRequest,
    DeletePlaylistRequest,
    Playlist,
    PlaylistEpisode,
    UpdatePlaylistRequest,
} from "../records/playlist"
import { mutation, query } from "./hook-factories"
import { invalidate, success } from "./success-steps"

const refetchPlaylists = invalidate("PLAYLIST", "GetPlaylists")

export const useGetPlaylists = query("PLAYLIST", "GetPlaylists").returns<Playlist[]>()

/** What of an anime can go into a playlist. */
export const useGetPlaylistEpisodes = query("PLAYLIST", "GetPlaylistEpisodes").returns<PlaylistEpisode[]>()

export const useCreatePlaylist = mutation("PLAYLIST", "CreatePlaylist").sends<CreatePlaylistRequest>({
    onSuccess: [refetchPlaylists, success("Playlist created")],
})

export const useUpdatePlaylist = mutation("PLAYLIST", "UpdatePlaylist").sends<UpdatePlaylistRequest>({
    onSuccess: [refetchPlaylists, success("Playlist updated")],
})

export const useDeletePlaylist = mutation("PLAYLIST", "DeletePlaylist").sends<DeletePlaylistRequest>({
    onSuccess: [refetchPlaylists, success("Playlist deleted")],
})
