import { existsSync, readFileSync } from "node:fs"
import { dirname, join } from "node:path"
import { type CatalogueWork, findCatalogueWork } from "./catalogue"
import { drawFace, drawPicture, type PictureKind } from "./drawn-picture"
import { DRAWN_WORKS } from "./drawn-works"

/** Where the server hands out what `pictureFor` gives. The client knows it by this address only. */
export const PICTURES_ADDRESS = "http://127.0.0.1:43211/sample-library/"

export interface Picture {
    type: "image/webp" | "image/svg+xml"
    body: Buffer | string
}

/**
 * With `onlyStored`, a work without pictures of its own borrows another's: drawing an SVG costs a browser many times
 * what a photograph does, which matters where thousands scroll by.
 *
 * Every address ends in ".webp", also where an SVG answers: the client shows pictures from outside only
 * with a raster picture's ending, and browsers go by the content type.
 */
export function pictureFor(path: string, { onlyStored = false } = {}): Picture | undefined {
    const [, folder = "", name = ""] = /^(faces|(?:anime|manga)\/\d+)\/([\w-]+)\.webp$/.exec(path) ?? []
    if (folder === "faces") return facePicture(Number(name))
    const [kind, id] = folder.split("/")
    const work = (kind === "anime" || kind === "manga") && findCatalogueWork(kind, Number(id))
    if (!work) return undefined
    const borrowed = onlyStored ? DRAWN_WORKS[Number(id) % DRAWN_WORKS.length] : undefined
    return workPicture({ ...work, drawn: work.drawn ?? borrowed }, name)
}

function workPicture(work: CatalogueWork, name: string): Picture | undefined {
    const [, kind, number] = /^(cover|banner|episode)(?:-(\d+))?$/.exec(name) ?? []
    if (!kind) return undefined
    const stored = work.drawn && storedPicture(storedName(work.drawn.key, name))
    return stored ?? svg(drawPicture(work, kind as PictureKind, Number(number ?? 0)))
}

/** The lighthouse has a still for each of its first episodes, the others have one for the first. */
function storedName(key: string, name: string): string {
    if (key === "lighthouse") return name.replace("episode", "ep").replace(/^(?=cover|banner)/, "lighthouse-")
    return `${key}-${name.replace(/^episode-1$/, "0")}`
}

function facePicture(number: number): Picture | undefined {
    if (Number.isNaN(number)) return undefined
    return storedPicture(`face-${number}`) ?? svg(drawFace(number))
}

const svg = (body: string): Picture => ({ type: "image/svg+xml", body })

/** Beside the built program, or in the sources when tests run them. */
const storedPictures = [
    join(dirname(process.argv[1] ?? ""), "sample-library"),
    join(dirname(process.execPath), "sample-library"),
    join(process.cwd(), "stand-in/server/library/pictures"),
].find(existsSync)

export function storedPicture(name: string): Picture | undefined {
    const file = storedPictures && join(storedPictures, `${name}.webp`)
    return file && existsSync(file) ? { type: "image/webp", body: readFileSync(file) } : undefined
}
