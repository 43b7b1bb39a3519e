/*
 * Lists the anime and manga of a custom source, page by page. Both operations look up the provider
 * first and then pass their half of the sample library to `listWorks`, which does the filtering
 * for both.
 */
import type { CustomSourceListRequest } from "@/core/records/custom-source"
import { isOfSource } from "../library/media-identity"
import type { AnimeMedia, MangaMedia } from "../library/media-records"
import { hasWords, takePage } from "../library/media-search"
import type { SampleWork } from "../library/sample-library"
import type { Operations } from "../operation"
import { sampleLibrary } from "../server-state"
import { findProvider } from "./installed-extensions"

function listWorks<Media extends AnimeMedia | MangaMedia>(
    works: SampleWork<Media>[],
    { provider, search, page, perPage }: CustomSourceListRequest,
) {
    // An empty search matches all works of the provider. Filtering comes before paging, so the
    // page count covers matches only: 45 matches at 20 per page make 3 pages, and no matches make
    // 0.
    const offered = works
        .map(({ media }) => media)
        .filter((media) => isOfSource(media, provider) && (!search || hasWords(media, search)))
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
