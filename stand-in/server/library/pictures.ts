import { existsSync, readFileSync } from "node:fs"
import { dirname, join } from "node:path"
import { type CatalogueWork, findCatalogueWork } from "./catalogue"
import { drawFace, drawPicture, type PictureKind } from "./drawn-picture"
import { ILLUSTRATED_ANIME } from "./illustrated-anime"

/**
 * Base URL of the pictures from `pictureFor`. It always contains the default port, which the desktop stand-in maps to
 * the server's actual port.
 */
export const PICTURES_ADDRESS = "http://127.0.0.1:43211/sample-library/"

export interface Picture {
    type: "image/webp" | "image/svg+xml"
    body: Buffer | string
}

/**
 * Returns the picture at a path, or undefined if there is none. All paths end in ".webp", even those of SVGs, because
 * the client only shows external pictures whose URL ends in the extension of a bitmap format.
 *
 * `preferStored` replaces SVGs with stored bitmaps of other media, if available. Browsers render SVGs much more slowly,
 * which matters in long lists.
 */
export function pictureFor(path: string, { preferStored = false } = {}): Picture | undefined {
    const [, folder = "", name = ""] = /^(faces|(?:anime|manga)\/\d+)\/([\w-]+)\.webp$/.exec(path) ?? []
    if (folder === "faces") return facePicture(Number(name))
    const [kind, id] = folder.split("/")
    const work = (kind === "anime" || kind === "manga") && findCatalogueWork(kind, Number(id))
    if (!work) return undefined
    const borrowed = preferStored ? ILLUSTRATED_ANIME[Number(id) % ILLUSTRATED_ANIME.length] : undefined
    return workPicture({ ...work, illustrated: work.illustrated ?? borrowed }, name)
}

function workPicture(work: CatalogueWork, name: string): Picture | undefined {
    const [, kind, number] = /^(cover|banner|episode)(?:-(\d+))?$/.exec(name) ?? []
    if (!kind) return undefined
    const stored = work.illustrated && storedPicture(storedName(work.illustrated.key, name))
    return stored ?? svg(drawPicture(work, kind as PictureKind, Number(number ?? 0)))
}

/**
 * Returns the name of a stored picture. The anime "lighthouse" has stills of several episodes, the others only of the
 * first one.
 */
function storedName(key: string, name: string): string {
    if (key === "lighthouse") return name.replace("episode", "ep").replace(/^(?=cover|banner)/, "lighthouse-")
    return `${key}-${name.replace(/^episode-1$/, "0")}`
}

function facePicture(number: number): Picture | undefined {
    if (Number.isNaN(number)) return undefined
    return storedPicture(`face-${number}`) ?? svg(drawFace(number))
}

const svg = (body: string): Picture => ({ type: "image/svg+xml", body })

/** The folder of stored pictures is next to the built program. Only unit tests use the one in the source code. */
const storedPictures = [
    join(dirname(process.argv[1] ?? ""), "sample-library"),
    join(dirname(process.execPath), "sample-library"),
    join(process.cwd(), "stand-in/server/library/pictures"),
].find(existsSync)

export function storedPicture(name: string): Picture | undefined {
    const file = storedPictures && join(storedPictures, `${name}.webp`)
    return file && existsSync(file) ? { type: "image/webp", body: readFileSync(file) } : undefined
}
