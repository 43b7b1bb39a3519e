/*
 * Tests when SubtitleDelivery hands over events, by recording each call to a fake receiver. The
 * idle callback is stubbed so that it never runs, which leaves the 300 ms timer, advanced by hand,
 * and `setReceiver` to flush the queue.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { SubtitleDelivery } from "./subtitle-delivery"

const line = (text: string) => ({ text })
const batch = (generationId: number, ...texts: string[]) => ({
    events: texts.map(line),
    playbackId: "a",
    generationId,
    seekTime: 0,
})

/**
 * Each call adds its own inner array, so the tests can tell one batch of two events from two
 * batches of one.
 */
function createReceiver() {
    const texts: string[][] = []
    return {
        texts,
        onSubtitleEvents: async (events: { text?: string | null }[]) => {
            texts.push(events.map(({ text }) => text ?? ""))
        },
    }
}

let delivery: SubtitleDelivery

beforeEach(() => {
    vi.useFakeTimers()
    vi.stubGlobal("requestIdleCallback", () => 0)
    vi.stubGlobal("cancelIdleCallback", () => {})
    delivery = new SubtitleDelivery()
    // `receive` drops batches of other playbacks, so the current one must be "a", the ID that
    // `batch` fills in.
    delivery.reset("a")
})

afterEach(() => {
    vi.unstubAllGlobals()
    vi.useRealTimers()
})

test("delivers events that arrive within a short time in one batch and in order", () => {
    const receiver = createReceiver()
    delivery.setReceiver(receiver)
    // The generation goes from undefined to 0 while a receiver is set, so this batch skips the
    // queue.
    delivery.receive(batch(0, "first of a generation"))
    delivery.receive(batch(0, "one", "two"))
    delivery.receive({ ...batch(0), events: null })
    // A bare event carries no IDs. It takes the current playback and generation, and so joins the
    // queue behind "two".
    delivery.receive(line("a single one"))
    expect(receiver.texts).toEqual([["first of a generation"]])
    vi.advanceTimersByTime(300)
    expect(receiver.texts).toEqual([["first of a generation"], ["one", "two", "a single one"]])
})

test("drops queued events when a new generation starts, and ignores events of older generations", () => {
    const receiver = createReceiver()
    delivery.receive(batch(1, "before the jump"))
    delivery.receive(batch(2, "after it"))
    // Generation 1 is below the current 2, so this is ignored, while the batch before it had
    // emptied the queue.
    delivery.receive(batch(1, "late"))
    delivery.setReceiver(receiver)
    vi.advanceTimersByTime(300)
    expect(receiver.texts).toEqual([["after it"]])
})

test("queues subtitles of the next playback until its own manager exists", () => {
    const [before, after] = [createReceiver(), createReceiver()]
    delivery.setReceiver(before)
    delivery.reset("b")
    delivery.receive({ ...batch(0, "new"), playbackId: "b" })
    delivery.receive(batch(0, "of the playback before"))
    // The receiver from before the reset is refused. The timer then finds no receiver and leaves
    // "new" in the queue.
    delivery.setReceiver(before)
    vi.advanceTimersByTime(300)
    expect(before.texts).toEqual([])
    delivery.setReceiver(after)
    expect(after.texts).toEqual([["new"]])
})

test("accepts generation numbers that restart during the same playback, and keeps queued events", () => {
    const receiver = createReceiver()
    delivery.receive(batch(7, "before"))
    // Without this call, the following batch would be dropped, since 0 is less than 7.
    delivery.restartGenerations()
    delivery.receive(batch(0, "after"))
    delivery.setReceiver(receiver)
    expect(receiver.texts).toEqual([["before", "after"]])
    // Makes the next 0 count as a new generation. Otherwise it would equal the current one and
    // wait for the timer.
    delivery.restartGenerations()
    delivery.receive(batch(0, "at once"))
    expect(receiver.texts.at(-1)).toEqual(["at once"])
})
