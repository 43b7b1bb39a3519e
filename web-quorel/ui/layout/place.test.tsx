import { act, fireEvent, render, screen, waitFor } from "@testing-library/react"
import { atom } from "jotai"
import type { ComponentType } from "react"
import { beforeEach, expect, test, vi } from "vitest"
import { toast } from "@/core/browser/toast"
import { appStore } from "@/core/state/app-store"
import { dialogPlace, duePlace, place, promptPlace, screenPlace } from "./place"

beforeEach(() => {
    vi.spyOn(console, "error").mockReturnValue()
})

/** Code that fails to load the first time. */
function failOnce() {
    const load = vi.fn(async (): Promise<ComponentType> => () => "Welcome")
    return load.mockRejectedValueOnce(new Error("Failed to fetch"))
}

test("a screen whose code fails to load says so, and loads it again on request", async () => {
    const Screen = screenPlace(failOnce())
    render(<Screen />)
    await screen.findByText("Failed to fetch")
    fireEvent.click(screen.getByRole("button", { name: "Retry" }))
    await screen.findByText("Welcome")
})

test.each([place, promptPlace])("code that failed to load is loaded again where it is next needed", async (create) => {
    const load = failOnce()
    const Place = create(load)
    const { unmount } = render(<Place />)
    await waitFor(() => expect(console.error).toHaveBeenCalled())
    unmount()
    render(<Place />)
    await screen.findByText("Welcome")
    render(<Place />)
    expect(load).toHaveBeenCalledTimes(2)
})

test("code that failed to load is loaded again when it is next due", async () => {
    const dueAtom = atom(0)
    const load = failOnce()
    const Place = duePlace(dueAtom, load)
    render(<Place />)
    expect(load).not.toHaveBeenCalled()
    act(() => appStore.set(dueAtom, 1))
    await waitFor(() => expect(console.error).toHaveBeenCalled())
    act(() => appStore.set(dueAtom, 2))
    await screen.findByText("Welcome")
})

test("a dialog whose code fails to load says so, and the next click opens it", async () => {
    const sayError = vi.spyOn(toast, "error").mockReturnValue(undefined)
    const subjectAtom = atom<string | undefined>(undefined)
    const load = failOnce()
    const Dialog = dialogPlace(subjectAtom, load)
    render(<Dialog />)
    act(() => appStore.set(subjectAtom, "entry"))
    await waitFor(() => expect(sayError).toHaveBeenCalledOnce())
    expect(appStore.get(subjectAtom)).toBeUndefined()
    expect(load).toHaveBeenCalledOnce()
    act(() => appStore.set(subjectAtom, "entry"))
    await screen.findByText("Welcome")
})
