import { findCatalogueWork } from "../library/catalogue"
import { drawMangaPage } from "../library/manga-page"
import { PICTURES_ADDRESS, pictureFor } from "../library/pictures"
import { storedMangaPage } from "../library/stored-manga-pages"
import { type Call, FileReply, type Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import type { ServerState } from "../server-state"

/**
 * Path of the pictures of a provider that requires no request headers. Web pages can display these pictures but not
 * read them, because the responses have no CORS headers.
 */
export const OPEN_PROVIDER_PATH = "/open-provider/"

/** In the chapter with this number, some pages fail to load from providers. */
const UNLUCKY_CHAPTER = 13
/** Number of times that a page fails to load, by page index. */
const FAILURES: { [page: number]: number | undefined } = { 3: 3, 6: Number.POSITIVE_INFINITY }

const failuresSoFar = () => new Map<string, number>()

export const pageName = (mediaId: number, chapter: number, page: number) => `${mediaId}_${chapter}_${page}.webp`

function readPageName(address: string) {
    const [, mediaId, chapter, page] = (/(\d+)_([\d.]+)_(\d+)\.webp$/.exec(address) ?? []).map(Number)
    const work = findCatalogueWork("manga", Number(mediaId))
    if (!work || chapter === undefined || page === undefined) {
        throw new RequestFailure(404, `There is no page ${address}`)
    }
    return { work, chapter, page }
}

/** Returns the picture of a manga page. It is the same for providers, downloads and the manga folder. */
function readPage(address: string): FileReply {
    const { work, chapter, page } = readPageName(address)
    const stored = storedMangaPage(work.id, chapter, page)
    if (stored) return new FileReply(stored.body, stored.type)
    return new FileReply(drawMangaPage(work, chapter, page), "image/svg+xml")
}

function readProviderPage(state: ServerState, address: string): FileReply {
    const { chapter, page } = readPageName(address)
    const failures = state.get(failuresSoFar)
    const failed = failures.get(address) ?? 0
    if (chapter === UNLUCKY_CHAPTER && failed < (FAILURES[page] ?? 0)) {
        failures.set(address, failed + 1)
        throw new RequestFailure(502, `The provider failed to load ${address}`)
    }
    return readPage(address)
}

/** Simulates providers that only serve pictures to their own site. */
function checkReferer(address: string, headers: string | null) {
    const { Referer } = JSON.parse(headers ?? "{}")
    if (!Referer || new URL(Referer).origin !== new URL(address).origin) {
        throw new RequestFailure(403, `${address} is shown only on its own site`)
    }
}

export const localMangaPageOperations: Operations<"MANGA"> = {
    GetLocalMangaPage: ({ params }) => readPage(params.path),
}

export const mangaPictureOperations = {
    GetDownloadedMangaPage: ({ params }: Call<"name">) => readPage(params.name),
    GetOpenProviderPage: ({ state, params }: Call<"name">) => readProviderPage(state, params.name),
    /** Requests nothing from other servers. This server itself provides the pictures of the sample providers. */
    GetProxiedImage({ state, query }: Call) {
        const address = query.get("url") ?? ""
        if (!address.startsWith(PICTURES_ADDRESS)) {
            checkReferer(address, query.get("headers"))
            return readProviderPage(state, address)
        }
        const picture = pictureFor(address.slice(PICTURES_ADDRESS.length))
        if (!picture) throw new RequestFailure(404, `There is no picture ${address}`)
        return new FileReply(picture.body, picture.type)
    },
}
