import { readFileSync } from "node:fs"
import { join } from "node:path"
import { describe, expect, it } from "vitest"
import { PICTURES_ADDRESS, pictureFor } from "./pictures"
import { charactersOf, createSampleLibrary, episodesOf } from "./sample-library"

const today = new Date("2026-02-14T12:00:00Z")

describe("createSampleLibrary", () => {
    it("contains the expected number of media, each with a unique ID and title", () => {
        const counts = { normal: [600, 250], large: [5000, 1500], empty: [50, 20] } as const
        for (const [size, [anime, manga]] of Object.entries(counts)) {
            const library = createSampleLibrary(size as keyof typeof counts, today)
            expect([library.anime.length, library.manga.length]).toEqual([anime, manga])
            expect(new Set([...library.anime, ...library.manga].map(({ media }) => media.id)).size).toBe(anime + manga)
            for (const works of [library.anime, library.manga]) {
                expect(new Set(works.map(({ media }) => media.title.userPreferred)).size).toBe(works.length)
                expect(new Set(works.map(({ media }) => media.title.native)).size).toBe(works.length)
            }
        }
    })

    it("returns the same library for the same day, and a normal library is the beginning of a large one", () => {
        expect(createSampleLibrary("normal", today)).toEqual(createSampleLibrary("normal", today))
        const titles = (size: "normal" | "large") =>
            createSampleLibrary(size, today)
                .anime.slice(0, 600)
                .map(({ media }) => `${media.id} ${media.title.userPreferred}`)
        expect(titles("normal")).toEqual(titles("large"))
    })

    it("is consistent: relations refer to existing media, and only aired episodes are watched", () => {
        const { anime, manga } = createSampleLibrary("normal", today)
        const ids = new Set([...anime, ...manga].map(({ media }) => media.id))
        for (const { relations } of [...anime, ...manga]) {
            for (const { mediaId } of relations) expect(ids).toContain(mediaId)
        }
        for (const { media, listEntry, localEpisodes } of anime) {
            const aired = media.nextAiringEpisode ? media.nextAiringEpisode.episode - 1 : (media.episodes ?? 0)
            expect(listEntry?.progress ?? 0, media.title.userPreferred).toBeLessThanOrEqual(aired)
            expect(localEpisodes, media.title.userPreferred).toBeLessThanOrEqual(aired)
            if (media.nextAiringEpisode) expect(media.nextAiringEpisode.timeUntilAiring).toBeGreaterThan(0)
        }
    })
})

describe("pictureFor", () => {
    it("returns a picture for the URLs in the library", () => {
        const { anime, manga } = createSampleLibrary("normal", today)
        const addresses = [...anime, ...manga].flatMap((work) => [
            work.media.coverImage.large,
            work.media.bannerImage ?? work.media.coverImage.large,
            ...charactersOf(work).map(({ image }) => image),
        ])
        addresses.push(...anime.slice(0, 80).flatMap((work) => episodesOf(work).map(({ image }) => image)))
        for (const address of new Set(addresses)) {
            const picture = pictureFor(address.slice(PICTURES_ADDRESS.length))
            if (picture?.type === "image/svg+xml") expectDrawable(String(picture.body), address)
            else expect(String(picture?.body.slice(8, 12)), address).toBe("WEBP")
        }
    })

    it("returns stored pictures, and undefined for unknown or unsafe paths", () => {
        const file = join(import.meta.dirname, "pictures/rain-cover.webp")
        expect(pictureFor("anime/1002/cover.webp")?.body).toEqual(readFileSync(file))
        for (const path of ["faces/../catalogue.webp", "anime/1/cover.webp", "anime/1001/back.webp", ""]) {
            expect(pictureFor(path), path).toBeUndefined()
        }
    })
})

/** Browsers don't render malformed SVGs, and ignore shapes with invalid numbers. */
function expectDrawable(svg: string, address: string) {
    expect(svg, address).not.toMatch(/NaN|undefined|Infinity/)
    const open: string[] = []
    const rest = svg.replace(
        /<(\/?)([A-Za-z]+)((?: [\w:-]+="[^"<]*")*)(\/?)>/g,
        (_, closes, name, _attributes, empty) => {
            if (closes) expect(open.pop(), address).toBe(name)
            else if (!empty) open.push(name)
            return ""
        },
    )
    expect(open, address).toEqual([])
    expect(rest, address).not.toMatch(/[<>]|&(?!amp;|lt;)/)
}
