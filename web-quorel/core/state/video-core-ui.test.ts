import { createStore } from "jotai"
import { expect, test } from "vitest"
import { videoCoreBufferedAtom, videoCoreBufferedEndAtom, videoCoreCurrentTimeAtom } from "./video-core-ui"

function timeRanges(...ranges: [number, number][]): TimeRanges {
    return { length: ranges.length, start: (index) => ranges[index]?.[0] ?? 0, end: (index) => ranges[index]?.[1] ?? 0 }
}

test.each([
    [70, 90],
    [45, 0],
    [30, 30],
])("at %d seconds, the buffered range ends at %d", (currentTime, end) => {
    const store = createStore()
    store.set(videoCoreCurrentTimeAtom, currentTime)
    expect(store.get(videoCoreBufferedEndAtom)).toBe(0)
    store.set(videoCoreBufferedAtom, timeRanges([0, 30], [60, 90]))
    expect(store.get(videoCoreBufferedEndAtom)).toBe(end)
})
