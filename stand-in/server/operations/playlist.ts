import type {
    CreatePlaylistRequest,
    DeletePlaylistRequest,
    Playlist,
    PlaylistEpisode,
    PlaylistWatchType,
    UpdatePlaylistRequest,
} from "@/core/records/playlist"
import { isInProgress } from "../library/list-entries"
import { airedEpisodes, type SampleAnime } from "../library/sample-library"
import type { Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { type ServerState, sampleLibrary } from "../server-state"
import { episodeDescriber, findAnime, isOfHost, mainEpisode, playableFiles } from "./anime"

export type StoredPlaylist = Playlist & { dbId: number; episodes: PlaylistEpisode[] }

export const playlists = (state: ServerState) => {
    const watched = state.get(sampleLibrary).anime.filter((each) => isInProgress(each) && each.localEpisodes > 1)
    const next = (anime: SampleAnime) => listEpisodes(state, anime).filter(({ isCompleted }) => !isCompleted)
    const all: StoredPlaylist[] = [
        { dbId: 1, name: "Rainy Sunday", episodes: watched.slice(0, 5).flatMap((anime) => next(anime).slice(0, 1)) },
        { dbId: 2, name: "Catching up", episodes: watched.slice(1, 3).flatMap((anime) => next(anime).slice(0, 3)) },
        { dbId: 3, name: "Four ways to watch", episodes: fourWays(state) },
    ]
    return { all: all.filter(({ episodes }) => episodes.length), lastId: all.length }
}

/** Returns four episodes, each with a different way to watch it. The small sample library also contains their anime. */
function fourWays(state: ServerState): PlaylistEpisode[] {
    const ways: [mediaId: number, watchType: PlaylistWatchType][] = [
        [1004, "localfile"],
        [1011, "torrent"],
        [1009, "debrid"],
        [1031, "online"],
    ]
    return ways.flatMap(([mediaId, watchType]) => {
        const anime = state.get(sampleLibrary).anime.find(({ media }) => media.id === mediaId)
        const [first] = anime ? listEpisodes(state, anime) : []
        return first ? [{ ...first, watchType, isCompleted: false }] : []
    })
}

/** Returns the aired episodes, with their files if there are any. */
function listEpisodes(state: ServerState, anime: SampleAnime): PlaylistEpisode[] {
    const describe = episodeDescriber(state, anime)
    const files = new Map(playableFiles(state, anime.media.id).map((file) => [file.metadata.aniDBEpisode, file]))
    return Array.from({ length: airedEpisodes(anime.media) }, (_, index) => {
        const file = files.get(String(index + 1))
        const isCovena = isOfHost(state, file)
        return {
            episode: describe(mainEpisode(index + 1), file),
            watchType: isCovena ? "covena" : file ? "localfile" : "torrent",
            isCompleted: index < (anime.listEntry?.progress ?? 0),
            isCovena,
        }
    })
}

export const playlistOperations: Operations<"PLAYLIST"> = {
    GetPlaylists: ({ state }) => state.get(playlists).all,
    CreatePlaylist({ state }, playlist: CreatePlaylistRequest) {
        const stored = state.get(playlists)
        stored.all.push({ ...playlist, dbId: ++stored.lastId })
    },
    UpdatePlaylist({ state }, playlist: UpdatePlaylistRequest) {
        const { all } = state.get(playlists)
        const place = all.findIndex(({ dbId }) => dbId === playlist.dbId)
        if (place < 0) throw new RequestFailure(404, `There is no playlist ${playlist.dbId}`)
        all[place] = playlist
    },
    DeletePlaylist({ state }, { dbId }: DeletePlaylistRequest) {
        const stored = state.get(playlists)
        stored.all = stored.all.filter((playlist) => playlist.dbId !== dbId)
    },
    GetPlaylistEpisodes: ({ state, params }) => listEpisodes(state, findAnime(state, params.id)),
}
