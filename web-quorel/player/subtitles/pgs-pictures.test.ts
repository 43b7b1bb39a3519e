/*
 * Checks which image is found at a given time and when images are decoded and released. Decoding
 * is replaced by functions that return an object with only `close`, so the tests can count
 * releases.
 */
import { waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { PgsPictures } from "./pgs-pictures"

const event = (startTime: number, imageData: string) => ({ startTime, duration: 2, imageData, width: 1, height: 1 })

test("finds an image from its start to its end, and the first one if several have the same time", () => {
    const pictures = new PgsPictures(vi.fn(), vi.fn())
    // The second "a" is a duplicate and is ignored, while "b" has the same times but a key of its
    // own.
    for (const imageData of ["a", "b", "a"]) pictures.add(event(10, imageData))
    // The event lasts from 10 to 12, both inclusive.
    const found = [9.9, 10, 12, 12.1].map((time) => pictures.findAt(time)?.imageData)
    expect(found).toEqual([undefined, "a", "a", undefined])
})

test("keeps only images near the playback position decoded", async () => {
    const close = vi.fn()
    const decode = vi.fn(async () => ({ close }) as unknown as ImageBitmap)
    const pictures = new PgsPictures(decode, vi.fn())
    const [early, late] = [event(10, "early"), event(1000, "late")]
    pictures.add(early)
    pictures.add(late)

    pictures.keepReadyAround(5)
    await waitFor(() => expect(pictures.getPicture(early)).toBeDefined())
    expect(pictures.getPicture(late)).toBeUndefined()

    // The early image ended at 12, long before 990 - 10 = 980, so it is closed. The late one
    // starts before 990 + 30 = 1020.
    pictures.keepReadyAround(990)
    await waitFor(() => expect(pictures.getPicture(late)).toBeDefined())
    expect(pictures.getPicture(early)).toBeUndefined()
    expect(close).toHaveBeenCalledOnce()
    expect(decode).toHaveBeenCalledTimes(2)
})

test("releases an image whose decoding ends after the track was cleared", async () => {
    const close = vi.fn()
    const pictures = new PgsPictures(async () => ({ close }) as unknown as ImageBitmap, vi.fn())
    pictures.add(event(10, "a"))
    pictures.keepReadyAround(10)
    // Clears while the image is still being decoded, so the finished bitmap has no entry left to
    // go into and must be closed.
    pictures.clear()
    await waitFor(() => expect(close).toHaveBeenCalledOnce())
})
