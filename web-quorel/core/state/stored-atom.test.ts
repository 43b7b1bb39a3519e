/*
 * Tests the atoms that keep their value in local storage, against real Jotai stores and the test
 * environment's `localStorage`. The cases cover incomplete or invalid stored values, updates,
 * removal, changes made by other pages and a browser that refuses access. The order of steps
 * matters throughout: these atoms read storage when they are created, and `storedAtom` reads it
 * again when it gets its first subscriber.
 */
import { createStore } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { checkedStoredAtom, storedAtom, tabStoredAtom } from "./stored-atom"
import { readText } from "./stored-values"

const KEY = "tov-test"
const defaults = { delay: 0, languages: ["en"], style: { enabled: false, size: 38 }, extras: {} }

// The tests share one key, so a value left by one would become the starting value of the next.
beforeEach(() => localStorage.clear())
afterEach(() => vi.restoreAllMocks())

/**
 * Fills storage before it creates the atom, because the atom takes its starting value at creation.
 * A new store for each call keeps earlier state out.
 */
function read(stored?: string) {
    if (stored !== undefined) localStorage.setItem(KEY, stored)
    return createStore().get(storedAtom(KEY, defaults))
}

test.each<[string, string | undefined, object]>([
    ["nothing", undefined, defaults],
    ["null", "null", defaults],
    ["an array", "[1]", defaults],
    ["invalid JSON", "{broken", defaults],
    [
        "a record with missing members",
        '{"delay":2,"style":{"size":44}}',
        { ...defaults, delay: 2, style: { enabled: false, size: 44 } },
    ],
    ["a record with values of the wrong type", '{"delay":"2","languages":"en","style":null,"extras":[]}', defaults],
    [
        "a record with unknown members",
        '{"speed":2,"style":{"font":"Mono"}}',
        { ...defaults, speed: 2, style: { enabled: false, size: 38, font: "Mono" } },
    ],
])("returns a complete record if local storage contains %s", (_case, stored, record) => {
    expect(read(stored)).toEqual(record)
    // Reading must not write the completed record back. The raw text stays as it was, and a
    // missing entry stays missing, for which `getItem` returns null.
    expect(localStorage.getItem(KEY)).toBe(stored ?? null)
})

test("an update is based on the complete record and keeps unknown members", () => {
    localStorage.setItem(KEY, '{"speed":2,"style":{}}')
    const recordAtom = storedAtom(KEY, defaults)
    const store = createStore()
    // The stored `style` is empty and `delay` is missing, so the sum works only if the updater
    // receives defaults for both: 0 + 38 = 38.
    store.set(recordAtom, (record) => ({ ...record, delay: record.delay + record.style.size }))
    expect(JSON.parse(localStorage.getItem(KEY) ?? "")).toEqual({ ...defaults, speed: 2, delay: 38 })
    expect(store.get(recordAtom).delay).toBe(38)
})

test("receives and validates values that another page stores, even before the first subscription", () => {
    const sizeAtom = storedAtom(KEY, 1)
    const store = createStore()
    localStorage.setItem(KEY, "2")
    // The atom was created while storage was empty, so it still has its initial value. Subscribing
    // mounts it, and only then does it pick up the 2.
    expect(store.get(sizeAtom)).toBe(1)
    store.sub(sizeAtom, () => {})
    expect(store.get(sizeAtom)).toBe(2)

    // Browsers send `storage` events only to other pages, so the test has to dispatch one itself.
    // Storage keeps the "2" meanwhile, which shows that the new value is taken from the event.
    const storeElsewhere = (newValue: string) =>
        window.dispatchEvent(new StorageEvent("storage", { key: KEY, newValue, storageArea: localStorage }))
    storeElsewhere("3")
    expect(store.get(sizeAtom)).toBe(3)
    storeElsewhere('"three"')
    // A string is valid JSON but doesn't fit the numeric initial value. The atom returns to that
    // initial 1, not to the last valid 3.
    expect(store.get(sizeAtom)).toBe(1)
})

test("`tabStoredAtom` starts with the stored value and ignores later changes in other pages", () => {
    localStorage.setItem(KEY, '"first"')
    const textAtom = tabStoredAtom(KEY, undefined, readText)
    const store = createStore()
    // Written after the atom is created but before any store reads it. The expected "first"
    // therefore proves that the value was read at creation.
    localStorage.setItem(KEY, '"elsewhere"')
    store.sub(textAtom, () => {})
    window.dispatchEvent(new StorageEvent("storage", { key: KEY, newValue: null, storageArea: localStorage }))
    expect(store.get(textAtom)).toBe("first")
    store.set(textAtom, "here")
    expect([store.get(textAtom), localStorage.getItem(KEY)]).toEqual(["here", '"here"'])
})

test("setting an atom to undefined removes its stored value", () => {
    localStorage.setItem(KEY, '"digest"')
    const tokenAtom = checkedStoredAtom(KEY, undefined, readText)
    const store = createStore()
    expect(store.get(tokenAtom)).toBe("digest")
    store.set(tokenAtom, undefined)
    expect(localStorage.getItem(KEY)).toBeNull()
})

test("keeps a value in memory if the browser refuses to store it", () => {
    vi.spyOn(console, "error").mockReturnValue()
    // Replaces the getter, so that merely accessing `localStorage` throws, before any method can
    // be called on it.
    vi.spyOn(window, "localStorage", "get").mockImplementation(() => {
        throw new DOMException("Access is denied", "SecurityError")
    })
    const sizeAtom = storedAtom("tov-refused", 1)
    const store = createStore()
    expect(store.get(sizeAtom)).toBe(1)
    store.set(sizeAtom, 2)
    // Subscribing makes the atom read storage again. This second failed read must not reset the
    // value from 2 to the initial 1.
    store.sub(sizeAtom, () => {})
    expect(store.get(sizeAtom)).toBe(2)
})
