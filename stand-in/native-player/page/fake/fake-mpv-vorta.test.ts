/*
 * Tests the fake player through its bridge and its orders, as a page and a test would use it. Each
 * test starts with one player and one presenter, while the events from the bridge and the messages
 * to the window are collected. Time passes only when a test advances the fake timers.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import type { MpvVortaBridgeEvent, MpvVortaWindowMessage } from "@/core/records/mpv-vorta"
import { createFakeMpvVorta } from "./fake-mpv-vorta"

const SIZE = { width: 640, height: 360, scaleFactor: 1 }

let fake: ReturnType<typeof createFakeMpvVorta>
let events: MpvVortaBridgeEvent["event"][]
let messages: MpvVortaWindowMessage[]
const hear = ({ data }: MessageEvent) => messages.push(data)

beforeEach(async () => {
    vi.useFakeTimers()
    fake = createFakeMpvVorta()
    events = []
    messages = []
    window.addEventListener("message", hear)
    // Registered before `create`, which already reports the properties observed by default.
    fake.bridge.onEvent(({ event }) => events.push(event))
    // With `keep-open`, the end of the video pauses the player instead of closing the file, which
    // the first test relies on.
    await fake.bridge.create("player", { options: { "keep-open": "yes" } }, "owner")
    await fake.bridge.startVideoPresenter("player", "presenter", SIZE, "auto")
})

afterEach(() => {
    fake.orders.end()
    window.removeEventListener("message", hear)
    vi.useRealTimers()
})

/**
 * Lists each type once, in the order of its first appearance: a, b, a gives a, b.
 */
const typesOf = (records: { type: string }[]) => [...new Set(records.map(({ type }) => type))]

test("plays a video to its end in real time, and sends events in the same order as libmpv", async () => {
    fake.orders.setVideo({ duration: 10 })
    await fake.bridge.load("player", "film.mkv")
    vi.advanceTimersByTime(2000)
    expect(await fake.bridge.getProperty("player", "time-pos")).toBeCloseTo(2, 0)
    expect(typesOf(events)).toEqual(["property-change", "start-file", "file-loaded", "playback-restart"])
    expect(typesOf(messages)).toEqual(["video-frame"])
    // Two seconds at 24 pictures a second give about 48, so the limit leaves some room for timing.
    expect(messages.length).toBeGreaterThan(40)

    // Twelve seconds in total, which is beyond the video's duration of 10.
    vi.advanceTimersByTime(10_000)
    expect(await fake.bridge.getProperty("player", "eof-reached")).toBe(true)
    expect(await fake.bridge.getProperty("player", "pause")).toBe(true)
})

test("lets a test delay, reject and hold calls, and stop the frames", async () => {
    await fake.bridge.load("player", "film.mkv")
    vi.advanceTimersByTime(100)
    const settled: string[] = []
    const seek = () => fake.bridge.seek("player", 60, "absolute+exact")

    fake.orders.delay("seek", 500)
    void seek().then(() => settled.push("delayed"))
    // The asynchronous variant also lets promise callbacks run, without which `settled` could
    // never change.
    await vi.advanceTimersByTimeAsync(499)
    expect(settled).toEqual([])
    await vi.advanceTimersByTimeAsync(1)
    expect(settled).toEqual(["delayed"])
    fake.orders.restore("seek")

    fake.orders.refuse("seek", "no")
    await expect(seek()).rejects.toThrow("no")
    fake.orders.restore("seek")

    fake.orders.hold("seek")
    void seek().then(() => settled.push("held"))
    await vi.advanceTimersByTimeAsync(60_000)
    expect(settled).toEqual(["delayed"])
    fake.orders.restore("seek")
    // No time has to pass, but the released call still needs its promise callbacks to run.
    await vi.advanceTimersByTimeAsync(0)
    expect(settled).toEqual(["delayed", "held"])

    // Drops the earlier frames, so that the check below would notice any frame sent after the
    // stall.
    messages = []
    fake.orders.stall("player")
    vi.advanceTimersByTime(1000)
    expect(typesOf(messages)).toEqual(["video-presenter-stalled"])
})
