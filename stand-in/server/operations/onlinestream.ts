import { hasWords } from "../library/media-search"
import { airedEpisodes, episodesOf } from "../library/sample-library"
import type { Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { sampleLibrary } from "../server-state"
import { episodeDescriber, findAnime, mainEpisode } from "./anime"
import { findProvider } from "./extensions"

interface MediaAtProvider {
    mediaId: number
    provider: string
}

const MOST_RESULTS = 15

/** The shows that the user has matched by hand, by provider and media. */
const onlineMappings = () => new Map<string, string>()

const mappingKey = ({ provider, mediaId }: MediaAtProvider) => `${provider} ${mediaId}`

export const onlinestreamOperations: Operations<"ONLINESTREAM"> = {
    GetOnlineStreamEpisodeList({ state }, { provider, ...request }: MediaAtProvider) {
        findProvider(state, "onlinestream-provider", provider)
        const mapped = state.get(onlineMappings).get(mappingKey({ provider, ...request }))
        const anime = findAnime(state, mapped ?? request.mediaId)
        const describe = episodeDescriber(state, anime)
        const aired = episodesOf(anime).slice(0, airedEpisodes(anime.media))
        return {
            episodes: aired.map(({ number, title, summary, image, isFiller }) => ({
                number,
                title,
                description: summary,
                image,
                isFiller,
                metadata: describe(mainEpisode(number)),
            })),
        }
    },
    GetOnlineStreamEpisodeSource() {
        throw new RequestFailure(404, "The sample library's episodes hold no video")
    },
    OnlineStreamEmptyCache() {},
    OnlinestreamManualSearch({ state }, { provider, query }: { provider: string; query: string }) {
        findProvider(state, "onlinestream-provider", provider)
        const found = state.get(sampleLibrary).anime.filter(({ media }) => hasWords(media, query))
        return found.slice(0, MOST_RESULTS).map(({ media }) => ({
            id: String(media.id),
            title: media.title.userPreferred,
            url: `https://${provider}.example/shows/${media.id}`,
        }))
    },
    OnlinestreamManualMapping({ state }, { animeId, ...request }: MediaAtProvider & { animeId: string }) {
        state.get(onlineMappings).set(mappingKey(request), animeId)
    },
    GetOnlinestreamMapping: ({ state }, request: MediaAtProvider) => ({
        animeId: state.get(onlineMappings).get(mappingKey(request)),
    }),
    RemoveOnlinestreamMapping({ state }, request: MediaAtProvider) {
        state.get(onlineMappings).delete(mappingKey(request))
    },
}
