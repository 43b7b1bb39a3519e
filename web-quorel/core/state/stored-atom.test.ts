import { createStore } from "jotai"
import { beforeEach, expect, test } from "vitest"
import { storedAtom } from "./stored-atom"

beforeEach(() => localStorage.clear())

test("an atom starts with the stored value and stores what it is given", () => {
    localStorage.setItem("tov-test", '{"size":3}')
    const sizeAtom = storedAtom("tov-test", { size: 1 })
    const store = createStore()
    expect(store.get(sizeAtom)).toEqual({ size: 3 })

    store.set(sizeAtom, { size: 4 })
    expect(localStorage.getItem("tov-test")).toBe('{"size":4}')
})

test("what another page stored arrives when the atom comes into use", () => {
    const sizeAtom = storedAtom("tov-test", 1)
    const store = createStore()
    localStorage.setItem("tov-test", "2")
    expect(store.get(sizeAtom)).toBe(1)

    store.sub(sizeAtom, () => {})
    expect(store.get(sizeAtom)).toBe(2)
})

test("text that can't be read counts as nothing stored", () => {
    localStorage.setItem("tov-test", "{broken")
    expect(createStore().get(storedAtom("tov-test", "initial"))).toBe("initial")
})
