import type { MediaMetadataParent, SaveMediaMetadataParentRequest } from "@/core/records/media-metadata-parent"
import { isOfCustomSource } from "../library/media-identity"
import type { AnimeMedia } from "../library/media-records"
import { episodesOf, findWork, type SampleAnime, type SampleEpisode, specialsOf } from "../library/sample-library"
import { SPECIAL_ANIME } from "../library/special-anime"
import type { Operations } from "../operation"
import { type ServerState, sampleLibrary } from "../server-state"

/** Anime for which the user has enabled filler markers, and the series to which the user has linked specials. */
export const episodeMetadata = () => ({
    fillerMarked: new Set<number>([SPECIAL_ANIME.withFillers]),
    parents: new Map<number, MediaMetadataParent>(),
})

/** Returns 0 for media from custom sources, and for specials, which AniDB treats as episodes of their series. */
export const anidbIdOf = (media: AnimeMedia) =>
    media.format === "SPECIAL" || isOfCustomSource(media) ? 0 : media.id + 5000

/** Returns the known episodes of an anime, keyed by AniDB number, such as "1" or "S1". */
export function knownEpisodes(state: ServerState, anime: SampleAnime): Map<string, SampleEpisode> {
    const { parentId, specialOffset } = state.get(episodeMetadata).parents.get(anime.media.id) ?? {}
    if (parentId) {
        const parent = findWork(state.get(sampleLibrary), "anime", parentId)
        return nameEpisodes(parent ? specialsOf(parent).slice(specialOffset ?? 0) : [])
    }
    if (anime.media.format === "SPECIAL") return new Map()
    return new Map([...nameEpisodes(episodesOf(anime)), ...nameEpisodes(specialsOf(anime), "S")])
}

const nameEpisodes = (episodes: SampleEpisode[], prefix = "") =>
    new Map(episodes.map((episode, index) => [`${prefix}${index + 1}`, episode]))

export const metadataOperations: Operations<"METADATA"> = {
    PopulateFillerData({ state }, { mediaId }: { mediaId: number }) {
        state.get(episodeMetadata).fillerMarked.add(mediaId)
    },
    RemoveFillerData({ state }, { mediaId }: { mediaId: number }) {
        state.get(episodeMetadata).fillerMarked.delete(mediaId)
    },
    GetMediaMetadataParent: ({ state, params }) =>
        state.get(episodeMetadata).parents.get(Number(params.id)) ?? { id: 0 },
    SaveMediaMetadataParent({ state }, parent: SaveMediaMetadataParentRequest) {
        state.get(episodeMetadata).parents.set(parent.mediaId, { ...parent, id: parent.mediaId })
    },
    DeleteMediaMetadataParent({ state }, { mediaId }: { mediaId: number }) {
        state.get(episodeMetadata).parents.delete(mediaId)
    },
}
