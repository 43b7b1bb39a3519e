/*
 * Answers the client's requests about online streaming: episode lists, video sources, searches and
 * manual matches. A manual match is stored in the server state per provider and media ID, and both
 * the episode list and the video sources look it up through `findMatched` before they choose an
 * anime. A match set by hand therefore changes the results of later requests until it is removed.
 */
import type { OnlineStreamEpisodeSourceRequest } from "@/core/records/onlinestream"
import { hasWords } from "../library/media-search"
import { airedEpisodes, episodesOf } from "../library/sample-library"
import type { Operations } from "../operation"
import { type ServerState, sampleLibrary } from "../server-state"
import { episodeDescriber, findAnime, mainEpisode } from "./anime"
import { findProvider } from "./installed-extensions"
import { findVideos } from "./online-videos"

interface MediaAtProvider {
    mediaId: number
    provider: string
}

const MAX_RESULTS = 15

/** The provider's ID of each manually matched anime, keyed by provider and media ID. */
const onlineMappings = () => new Map<string, string>()

/**
 * Anime 1001 at the provider `abc` gets the key `abc 1001`, so the same anime can be matched
 * differently at each provider.
 */
const mappingKey = ({ provider, mediaId }: MediaAtProvider) => `${provider} ${mediaId}`

/**
 * Without a manual match the requested media ID itself is used. The stored ID is a string and the
 * requested one a number, so `findAnime` has to accept both.
 */
const findMatched = (state: ServerState, request: MediaAtProvider) =>
    findAnime(state, state.get(onlineMappings).get(mappingKey(request)) ?? request.mediaId)

export const onlinestreamOperations: Operations<"ONLINESTREAM"> = {
    GetOnlineStreamEpisodeList({ state }, { provider, ...request }: MediaAtProvider) {
        findProvider(state, "onlinestream-provider", provider)
        const anime = findMatched(state, { provider, ...request })
        const describe = episodeDescriber(state, anime)
        // The length of this list also serves as the number of the newest episode, which assumes
        // numbering from 1 without gaps. With 12 aired episodes, 1 to 11 get metadata and 12
        // doesn't.
        const aired = episodesOf(anime).slice(0, airedEpisodes(anime.media))
        return {
            episodes: aired.map(({ number, title, summary, image, isFiller }) => ({
                number,
                title,
                description: summary,
                image,
                isFiller,
                // Simulate that providers list the newest episode before its metadata is available.
                metadata: number < aired.length ? describe(mainEpisode(number)) : undefined,
            })),
        }
    },
    async GetOnlineStreamEpisodeSource(call, { provider, dubbed, ...request }: OnlineStreamEpisodeSourceRequest) {
        findProvider(call.state, "onlinestream-provider", provider)
        const anime = findMatched(call.state, { provider, mediaId: request.mediaId })
        // The video URLs contain the ID of the matched anime, which can differ from the requested
        // `mediaId`.
        return { videoSources: await findVideos(call, provider, anime, request.episodeNumber, dubbed) }
    },
    OnlineStreamEmptyCache() {},
    OnlinestreamManualSearch({ state }, { provider, query }: { provider: string; query: string }) {
        findProvider(state, "onlinestream-provider", provider)
        const found = state.get(sampleLibrary).anime.filter(({ media }) => hasWords(media, query))
        return found.slice(0, MAX_RESULTS).map(({ media }) => ({
            id: String(media.id),
            title: media.title.userPreferred,
            url: `https://${provider}.example/shows/${media.id}`,
        }))
    },
    // A second match for the same provider and media ID replaces the first.
    OnlinestreamManualMapping({ state }, { animeId, ...request }: MediaAtProvider & { animeId: string }) {
        state.get(onlineMappings).set(mappingKey(request), animeId)
    },
    // `animeId` is undefined when the user hasn't matched this anime at this provider.
    GetOnlinestreamMapping: ({ state }, request: MediaAtProvider) => ({
        animeId: state.get(onlineMappings).get(mappingKey(request)),
    }),
    RemoveOnlinestreamMapping({ state }, request: MediaAtProvider) {
        state.get(onlineMappings).delete(mappingKey(request))
    },
}
