import { findCatalogueWork } from "../library/catalogue"
import { drawMangaPage } from "../library/manga-page"
import { PICTURES_ADDRESS, pictureFor } from "../library/pictures"
import { type Call, FileReply, type Operations } from "../operation"
import { RequestFailure } from "../request-failure"

export const pageName = (mediaId: number, chapter: number, page: number) => `${mediaId}_${chapter}_${page}.webp`

/** The same page, wherever it lies: at a provider, in the manga folder or among the downloads. */
function drawPage(address: string): FileReply {
    const [, mediaId, chapter, page] = /(\d+)_([\d.]+)_(\d+)\.webp$/.exec(address) ?? []
    const work = findCatalogueWork("manga", Number(mediaId))
    if (!work) throw new RequestFailure(404, `There is no page ${address}`)
    return new FileReply(drawMangaPage(work, Number(chapter), Number(page)), "image/svg+xml")
}

export const localMangaPageOperations: Operations<"MANGA"> = {
    GetLocalMangaPage: ({ params }) => drawPage(params.path),
}

export const mangaPictureOperations = {
    GetDownloadedMangaPage: ({ params }: Call<"name">) => drawPage(params.name),
    /** Fetches nothing from outside: what the sample providers name is drawn here. */
    GetProxiedImage({ query }: Call) {
        const address = query.get("url") ?? ""
        if (!address.startsWith(PICTURES_ADDRESS)) return drawPage(address)
        const picture = pictureFor(address.slice(PICTURES_ADDRESS.length))
        if (!picture) throw new RequestFailure(404, `There is no picture ${address}`)
        return new FileReply(picture.body, picture.type)
    },
}
