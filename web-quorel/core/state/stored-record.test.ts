/*
 * Tests that a record atom always reads as a complete record, whatever local storage contains, and
 * that updates start from that record. Each case stores raw JSON first and then reads through a
 * new store, so nothing carries over between cases.
 */
import { createStore } from "jotai"
import { beforeEach, expect, test } from "vitest"
import { storedRecordAtom } from "./stored-record"

const KEY = "tov-test-record"
const defaults = { delay: 0, languages: ["en"], style: { enabled: false, size: 38 }, extras: {} }

beforeEach(() => localStorage.clear())

function read(stored?: string) {
    if (stored !== undefined) localStorage.setItem(KEY, stored)
    return createStore().get(storedRecordAtom(KEY, defaults))
}

test.each<[string, string | undefined, object]>([
    ["nothing", undefined, defaults],
    ["no record", "[1]", defaults],
    [
        "missing members",
        '{"delay":2,"style":{"size":44}}',
        { ...defaults, delay: 2, style: { enabled: false, size: 44 } },
    ],
    ["values of another type", '{"delay":"2","languages":"en","style":null,"extras":[]}', defaults],
    [
        "members of another version",
        '{"speed":2,"style":{"font":"Mono"}}',
        { ...defaults, speed: 2, style: { enabled: false, size: 38, font: "Mono" } },
    ],
])("with %s stored, the record reads complete", (_case, stored, record) => {
    // The merge happens only in memory. The next assertion checks that the stored text is
    // unchanged, with null for an entry that was never written.
    expect(read(stored)).toEqual(record)
    expect(localStorage.getItem(KEY)).toBe(stored ?? null)
})

test("an update starts from the complete record and keeps unknown members", () => {
    localStorage.setItem(KEY, '{"speed":2,"style":{}}')
    const recordAtom = storedRecordAtom(KEY, defaults)
    const store = createStore()
    // `style.size` comes from the defaults, since the stored `style` is empty: 0 + 38 = 38. The
    // unknown `speed` must survive the spread and be written back.
    store.set(recordAtom, (record) => ({ ...record, delay: record.delay + record.style.size }))
    expect(JSON.parse(localStorage.getItem(KEY) ?? "")).toEqual({ ...defaults, speed: 2, delay: 38 })
    expect(store.get(recordAtom).delay).toBe(38)
})
