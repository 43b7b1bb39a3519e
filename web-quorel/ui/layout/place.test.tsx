/*
 * Checks how each kind of slot recovers after its code fails to load. A shared helper supplies a
 * loader that rejects once and then succeeds. Each test waits for the failure to surface, then
 * triggers the retry that the slot supports: a click, a new mount, a changed atom value or a
 * reopened dialog.
 */
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react"
import { atom } from "jotai"
import type { ComponentType } from "react"
import { beforeEach, expect, test, vi } from "vitest"
import { toast } from "@/core/browser/toast"
import { appStore } from "@/core/state/app-store"
import { dialogSlot, immediateSlot, place, screenSlot, slotWhen } from "./place"

beforeEach(() => {
    // Keeps expected errors out of the test output, and gives tests a call to wait for when a slot
    // shows nothing on failure.
    vi.spyOn(console, "error").mockReturnValue()
})

/** Returns a loader that fails on its first call. */
function failOnce() {
    const load = vi.fn(async (): Promise<ComponentType> => () => "Welcome")
    // The rejection is used up by the first call. Later calls run the function above and get the
    // "Welcome" component.
    return load.mockRejectedValueOnce(new Error("Failed to fetch"))
}

test('`screenSlot` shows an error if the code fails to load, and loads it again after a click on "Retry"', async () => {
    const Screen = screenSlot(failOnce())
    render(<Screen />)
    await screen.findByText("Failed to fetch")
    fireEvent.click(screen.getByRole("button", { name: "Retry" }))
    await screen.findByText("Welcome")
})

test.each([place, immediateSlot])("after a failure, loads the code again on the next mount", async (create) => {
    const load = failOnce()
    const Place = create(load)
    const { unmount } = render(<Place />)
    // Without this wait, the second mount could join the first attempt while it is still pending,
    // and fail with it.
    await waitFor(() => expect(console.error).toHaveBeenCalled())
    unmount()
    render(<Place />)
    await screen.findByText("Welcome")
    // A third mount must reuse the loaded code, so the count stays at two: one failure and one
    // success.
    render(<Place />)
    expect(load).toHaveBeenCalledTimes(2)
})

test("if the code failed to load, `slotWhen` loads it again when the atom's value changes", async () => {
    const dueAtom = atom(0)
    const load = failOnce()
    const Place = slotWhen(dueAtom, load)
    render(<Place />)
    expect(load).not.toHaveBeenCalled()
    act(() => appStore.set(dueAtom, 1))
    await waitFor(() => expect(console.error).toHaveBeenCalled())
    // Both 1 and 2 are truthy, so it is the change of value that causes the retry.
    act(() => appStore.set(dueAtom, 2))
    await screen.findByText("Welcome")
})

test("`dialogSlot` shows an error if the code fails to load, and loads it again when the dialog next opens", async () => {
    const sayError = vi.spyOn(toast, "error").mockReturnValue(undefined)
    const subjectAtom = atom<string | undefined>(undefined)
    const load = failOnce()
    const Dialog = dialogSlot(subjectAtom, load)
    render(<Dialog />)
    act(() => appStore.set(subjectAtom, "entry"))
    await waitFor(() => expect(sayError).toHaveBeenCalledOnce())
    // The slot has closed the dialog by restoring the atom's initial value. Setting "entry" again
    // is therefore a real change that reopens it.
    expect(appStore.get(subjectAtom)).toBeUndefined()
    expect(load).toHaveBeenCalledOnce()
    act(() => appStore.set(subjectAtom, "entry"))
    await screen.findByText("Welcome")
})
