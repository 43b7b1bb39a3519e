import type { CustomSourceListRequest } from "@/core/records/custom-source"
import type { AnimeMedia, MangaMedia } from "../library/media-records"
import { hasWords, takePage } from "../library/media-search"
import { Random, seedOf } from "../library/random"
import type { SampleWork } from "../library/sample-library"
import type { Operations } from "../operation"
import { sampleLibrary } from "../server-state"
import { findProvider } from "./installed-extensions"

/** Each source has some of the works that are in none of the user's lists. */
function listWorks<Media extends AnimeMedia | MangaMedia>(
    works: SampleWork<Media>[],
    request: CustomSourceListRequest,
) {
    const { provider, search, page, perPage } = request
    const offered = works
        .filter(({ media, listEntry }) => !listEntry && new Random(seedOf(`${provider} ${media.id}`)).chance(0.7))
        .map(({ media }) => media)
        .filter((media) => !search || hasWords(media, search))
    return { media: takePage(offered, { page, perPage }).items, totalPages: Math.ceil(offered.length / perPage) }
}

export const customSourceOperations: Operations<"CUSTOM_SOURCE"> = {
    CustomSourceListAnime({ state }, request: CustomSourceListRequest) {
        findProvider(state, "custom-source", request.provider)
        return listWorks(state.get(sampleLibrary).anime, request)
    },
    CustomSourceListManga({ state }, request: CustomSourceListRequest) {
        findProvider(state, "custom-source", request.provider)
        return listWorks(state.get(sampleLibrary).manga, request)
    },
}
