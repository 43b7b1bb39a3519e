/*
 * Tests `MediaExclusionSelector` against a library collection that the tests put into the shared
 * `appStore`. `loadLibrary` fills the store, and clicks then change the selection, which is
 * checked through `onChange` and the visible text.
 */
import { act, render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, expect, test, vi } from "vitest"
import { appStore } from "@/core/state/app-store"
import { libraryCollectionAtom } from "@/core/state/library-collection"
import { MediaExclusionSelector } from "./media-exclusion-selector"

/**
 * Creates anime with the ids 1 to `count`, the first two of them adult, and splits them over two
 * lists after the third.
 */
function loadLibrary(count = 7): void {
    const entries = Array.from({ length: count }, (_, index) => ({
        mediaId: index + 1,
        libraryData: {},
        media: { title: { userPreferred: `Anime ${index + 1}` }, isAdult: index < 2 },
    }))
    // Has no `libraryData`, so the dialog must not offer it. It is present even when `count` is 0.
    const onlyStreamed = { mediaId: 50, media: { title: { userPreferred: "Streamed" } } }
    act(() =>
        appStore.set(libraryCollectionAtom, {
            lists: [{ entries: entries.slice(0, 3) }, { entries: [...entries.slice(3), onlyStreamed] }],
        }),
    )
}

// The store outlives each test, so a library left in it would already be loaded in the next one.
afterEach(() => {
    act(() => appStore.set(libraryCollectionAtom, undefined))
})

const click = (name: string | RegExp) => userEvent.click(screen.getByRole("button", { name }))

test("keeps a stored selection while the library loads, and removes missing anime on the next change", async () => {
    const onChange = vi.fn()
    render(<MediaExclusionSelector value={[3, 99]} onChange={onChange} />)
    expect(screen.queryByText(/excluded from sharing/)).toBeNull()

    loadLibrary()
    // Only 3 is in the library, so 99 isn't counted, but loading alone must not report a change.
    expect(screen.getByText("1 anime excluded from sharing")).toBeTruthy()
    expect(onChange).not.toHaveBeenCalled()

    await click("Edit selection")
    expect(screen.queryByText("Streamed")).toBeNull()
    await click("Anime 5")
    expect(onChange).toHaveBeenLastCalledWith([3, 5])
    await click("Anime 3")
    // The `value` prop is still [3, 99], so this result shows that the component continues from
    // its own last selection.
    expect(onChange).toHaveBeenLastCalledWith([5])
    await click("Select adult")
    // Adds the adult anime 1 and 2 after the 5 that was already selected.
    expect(onChange).toHaveBeenLastCalledWith([5, 1, 2])
    await click("Select all")
    expect(onChange).toHaveBeenLastCalledWith([1, 2, 3, 4, 5, 6, 7])

    await click("Done (7 selected)")
    expect(screen.queryByRole("dialog")).toBeNull()
    expect(screen.getByText("+2 more")).toBeTruthy()
})

test("opens the dialog for an empty library, but not while the field is disabled", async () => {
    loadLibrary(0)
    const { rerender } = render(<MediaExclusionSelector />)
    await click("Select anime")
    expect(screen.getByText("Done (0 selected)")).toBeTruthy()
    expect(screen.queryByText("All")).toBeNull()
    await click("Done (0 selected)")

    rerender(<MediaExclusionSelector disabled />)
    await click("Select anime")
    expect(screen.queryByRole("dialog")).toBeNull()
})
