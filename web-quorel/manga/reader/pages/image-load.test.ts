/*
 * Runs `ImageLoad` against an image element that never fetches anything: requests are recorded,
 * and the tests dispatch the `load` and `error` events themselves. Fake timers replace the wait
 * between attempts. The sites known to work without `crossorigin` are kept outside the instances
 * and outlast a test, so hosts must differ where that memory matters.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { ImageLoad } from "./image-load"

beforeEach(() => {
    vi.useFakeTimers()
    vi.spyOn(console, "warn").mockImplementation(() => {})
    vi.spyOn(console, "error").mockImplementation(() => {})
})
afterEach(() => {
    vi.useRealTimers()
    vi.restoreAllMocks()
})

/** Loads an image, and records the `crossorigin` of each request and each reported state. */
function load(url: string) {
    const image = document.createElement("img")
    const requests: (string | null)[] = []
    // Reads `crossOrigin` at the moment `src` is set, so a request recorded as null proves that
    // the attribute was removed beforehand.
    Object.defineProperty(image, "src", { set: () => requests.push(image.crossOrigin) })
    const states: string[] = []
    const imageLoad = new ImageLoad(image, url, (state) => states.push(state))
    async function fail() {
        image.dispatchEvent(new Event("error"))
        // As long as the reload delay, so the next request, if there is one, has been made when
        // `fail` resolves.
        await vi.advanceTimersByTimeAsync(1000)
    }
    return { image, imageLoad, requests, states, fail }
}

test("tries to load a page four times, and another four times when the user retries", async () => {
    const { imageLoad, requests, states, fail } = load("https://a.example/1.png")
    // The first request and three reloads fail. The fourth failure finds no reloads left and
    // reports "error".
    for (let attempt = 0; attempt < 4; attempt++) await fail()
    expect(requests).toEqual(["anonymous", null, null, null])
    expect(states).toEqual(["loading", "retrying", "retrying", "retrying", "error"])
    imageLoad.retry()
    for (let attempt = 0; attempt < 4; attempt++) await fail()
    expect(requests).toHaveLength(8)
    expect(states.at(-1)).toBe("error")
})

test("remembers sites that serve images only without `crossorigin`", async () => {
    const first = load("https://b.example/1.png")
    await first.fail()
    first.image.dispatchEvent(new Event("load"))
    expect(first.states.at(-1)).toBe("loaded")
    expect(load("https://b.example/2.png").requests).toEqual([null])
    expect(load("https://c.example/2.png").requests).toEqual(["anonymous"])
})

test("doesn't reload a page that has been removed", async () => {
    const { image, imageLoad, requests } = load("https://a.example/1.png")
    image.dispatchEvent(new Event("error"))
    imageLoad.stop()
    await vi.advanceTimersByTimeAsync(5000)
    expect(requests).toHaveLength(1)
})
