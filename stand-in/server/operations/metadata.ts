import type { MediaMetadataParent, SaveMediaMetadataParentRequest } from "@/core/records/media-metadata-parent"
import type { AnimeMedia } from "../library/media-records"
import type { Operations } from "../operation"
import type { ServerState } from "../server-state"

/** What the user has asked for beyond the metadata that every media has. */
export const episodeMetadata = () => ({
    fillerMarked: new Set<number>(),
    parents: new Map<number, MediaMetadataParent>(),
})

/** AniDB files specials under their series, so they have no id of their own. */
export const anidbIdOf = ({ id, format }: AnimeMedia) => (format === "SPECIAL" ? 0 : id + 5000)

export const hasEpisodeMetadata = (state: ServerState, media: AnimeMedia) =>
    anidbIdOf(media) > 0 || state.get(episodeMetadata).parents.has(media.id)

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
