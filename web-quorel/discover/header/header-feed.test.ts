/*
 * Tests the slideshow without React, on a store of its own and with fake timers. `run` offers
 * numbered media and starts the slideshow; the tests then write the atoms that the dots and the
 * details would write, let time pass, and read the shown media and the fading state back from the
 * store. Since a slide is replaced only at the end of its fade, many checks look just before and
 * just after that moment.
 */
import { createStore } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import type { EntryType } from "@/core/records/list-entry"
import { createHeaderSlideshow } from "./header-feed"
import {
    discoverHeaderAnimeSlideAtom,
    discoverHeaderAnimeSlideCountAtom,
    discoverHeaderFadingAtom,
    discoverHeaderHoveredAtom,
    discoverHeaderMangaSlideAtom,
    discoverHeaderMediaAtom,
    discoverHeaderSlideClicksAtom,
} from "./header-state"

/**
 * Must equal the fade duration in `header-feed.ts`, which isn't exported.
 */
const FADE = 900

let store: ReturnType<typeof createStore>
/**
 * Read through a callback at each tick, so a test can change it while the slideshow runs.
 */
let isInUse: boolean

beforeEach(() => {
    vi.useFakeTimers()
    store = createStore()
    isInUse = false
})
afterEach(() => void vi.useRealTimers())

/**
 * Ids count up from `firstId`, so by default an id equals its slide's index. A second set that
 * starts at 100 can be told from the first.
 */
const media = (count: number, firstId = 0) => Array.from({ length: count }, (_, index) => ({ id: firstId + index }))
const shown = () => store.get(discoverHeaderMediaAtom)?.media.id
const isFading = () => store.get(discoverHeaderFadingAtom)
const pass = (time: number) => vi.advanceTimersByTime(time)

function run(type: EntryType, count: number) {
    const feed = createHeaderSlideshow(store, type, () => isInUse)
    feed.offer(media(count))
    return { ...feed, stop: feed.start() }
}

/**
 * Writes the atoms in the same order as a real dot: the slide first, which starts the fade, then
 * the clicks, which restart the interval.
 */
function clickDot(index: number) {
    store.set(discoverHeaderAnimeSlideAtom, index)
    store.set(discoverHeaderSlideClicksAtom, (clicks) => clicks + 1)
}

test.each([
    { type: "anime", interval: 12_000 },
    { type: "manga", interval: 6_000 },
] as const)("fades to the next $type every $interval ms, and from the last to the first", ({ type, interval }) => {
    run(type, 3)
    expect(store.get(discoverHeaderMediaAtom)).toEqual({ type, media: { id: 0 } })
    pass(interval)
    expect([shown(), isFading()]).toEqual([0, true])
    pass(FADE)
    expect([shown(), isFading()]).toEqual([1, false])
    // Ends exactly with the third fade, at three intervals plus 900 ms. The slides were 1, 2 and
    // then 0 again.
    pass(2 * interval)
    expect(shown()).toBe(0)
})

test("shows only the first twelve media", () => {
    run("manga", 20)
    // Eleven ticks lead from index 0 to index 11, the last of the twelve slides. The next tick
    // wraps around, although 20 media were offered.
    pass(11 * 6000 + FADE)
    expect(shown()).toBe(11)
    pass(6000)
    expect(shown()).toBe(0)
})

test.each([0, 1])("doesn't fade with %i media", (count) => {
    run("anime", count)
    pass(12_000)
    expect(isFading()).toBe(false)
})

test("waits a full interval after the user has hovered over the details", () => {
    run("anime", 3)
    pass(11_000)
    store.set(discoverHeaderHoveredAtom, true)
    pass(60_000)
    expect(isFading()).toBe(false)
    // Starts a new interval, so the 11 s that passed before hovering don't count.
    store.set(discoverHeaderHoveredAtom, false)
    pass(11_999)
    expect(isFading()).toBe(false)
    pass(1)
    expect(isFading()).toBe(true)
})

test("doesn't advance while the header has keyboard focus", () => {
    run("anime", 3)
    isInUse = true
    pass(12_000)
    expect(isFading()).toBe(false)
    isInUse = false
    // The skipped tick isn't made up for when the focus ends. The fade starts with the next
    // regular tick.
    pass(12_000)
    expect(isFading()).toBe(true)
})

test("if the user clicks another dot during a fade, fades to that dot's anime instead, and restarts the interval", () => {
    run("anime", 12)
    pass(11_500)
    clickDot(4)
    // Reaches 12 s, when the first interval would have ended, but the click at 11.5 s has replaced
    // it.
    pass(500)
    clickDot(7)
    pass(FADE - 1)
    expect([shown(), isFading()]).toEqual([0, true])
    pass(1)
    expect([shown(), isFading()]).toEqual([7, false])
    // The interval counts from the second click, not from the end of the fade, so the 900 ms of
    // the fade are subtracted.
    pass(12_000 - FADE - 1)
    expect(isFading()).toBe(false)
    pass(1 + FADE)
    expect(shown()).toBe(8)
})

test("if a manga's dot is clicked, doesn't restart the interval, but completes the fade to that manga", () => {
    run("manga", 12)
    pass(5500)
    store.set(discoverHeaderMangaSlideAtom, 5)
    // The tick at 6 s falls within the fade, which lasts from 5.5 s to 6.4 s, and is skipped. The
    // next one comes at 12 s.
    pass(FADE)
    expect([shown(), isFading()]).toEqual([5, false])
    pass(12_000 - 5500 - FADE)
    expect(isFading()).toBe(true)
})

test("on the next visit, fades from the first anime to the one that was shown when the user left", () => {
    const { stop } = run("anime", 5)
    clickDot(3)
    pass(FADE)
    stop()

    // A new slideshow starts at index 0, but the slide atom still holds 3, so it fades there at
    // once.
    run("anime", 5)
    expect([shown(), isFading()]).toEqual([0, true])
    pass(FADE)
    expect([shown(), isFading()]).toEqual([3, false])
})

test("a fade that was in progress when its feed stopped doesn't affect the next feed", () => {
    const { stop } = run("anime", 5)
    pass(12_000)
    stop()
    expect(isFading()).toBe(false)
    run("manga", 5)
    pass(FADE)
    expect(store.get(discoverHeaderMediaAtom)).toEqual({ type: "manga", media: { id: 0 } })
})

test("when the genre changes, replaces an anime immediately, but a manga only with the next slide", () => {
    const anime = run("anime", 5)
    anime.offer(media(3, 100))
    // The new anime appears at the same index, 0. The count stays at 5 because it is set only
    // until the first slide has been shown.
    expect([shown(), store.get(discoverHeaderAnimeSlideCountAtom)]).toEqual([100, 5])
    anime.stop()

    const manga = run("manga", 5)
    manga.offer(undefined)
    manga.offer(media(3, 100))
    expect(shown()).toBe(0)
    pass(6000 + FADE)
    // The index carries over to the new media: slide 0 is followed by index 1, which now has the
    // id 101.
    expect(shown()).toBe(101)
})

test("keeps showing an anime until the trending manga have loaded", () => {
    run("anime", 3).stop()
    const feed = createHeaderSlideshow(store, "manga", () => false)
    feed.offer(undefined)
    feed.start()
    // Ticks pass without effect, because a slideshow without media has fewer than two slides.
    pass(20_000)
    expect(store.get(discoverHeaderMediaAtom)?.type).toBe("anime")
    feed.offer(media(2))
    expect(store.get(discoverHeaderMediaAtom)?.type).toBe("manga")
})
