/*
 * Tests the metadata dialog against a fake server that records requests and toasts as lines of
 * text in `events`. The dialog's open state is an atom in `appStore`, so the tests open and close
 * the dialog through the store instead of a button. They cover when filler information can be
 * fetched, how the fields for a parent anime are filled, kept and saved, and that unmounting
 * resets the open state.
 */
import { act, cleanup, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { AnimeEntryMetadataModal } from "./anime-entry-metadata-modal"
import { entryMetadataModalOpenAtom } from "./metadata-modal-state"

const server = createFakeServer()
const STORED = "GET /metadata/parent/21"
/**
 * Relations that name anime 7 as the parent, which makes the form suggest that ID.
 */
const details = { relations: { edges: [{ relationType: "PARENT", node: { id: 7 } }] } }

/**
 * The spread lets an entry replace the default ID. An entry without `anidbId` gets the form for a
 * parent anime.
 */
async function openModal(entry: AnimeEntry) {
    await renderOnTestPage(
        <Provider store={appStore}>
            <AnimeEntryMetadataModal entry={{ mediaId: 21, ...entry }} details={details} />
        </Provider>,
    )
    await setOpen(true)
}

/**
 * The async `act` also lets the updates that follow from the change finish before the test goes
 * on.
 */
const setOpen = (isOpen: boolean) => act(async () => appStore.set(entryMetadataModalOpenAtom, isOpen))
const field = (name: string) => screen.findByRole<HTMLInputElement>("spinbutton", { name })
const click = (name: string) => fireEvent.click(screen.getByRole("button", { name }))

test.each([
    ["TV", false],
    ["MOVIE", true],
    [undefined, true],
] as const)("for the format %s, the button that fetches filler info is disabled: %s", async (format, isDisabled) => {
    await openModal({ anidbId: 5, media: { format } })
    const button = screen.getByRole<HTMLButtonElement>("button", { name: "Fetch filler info" })
    expect(button.disabled).toBe(isDisabled)
    expect(screen.queryByText("Metadata Parent")).toBeNull()
    // The entry has an AniDB ID, so the dialog doesn't even request a stored parent.
    expect(server.events).toEqual([])
})

test("saves the suggested parent, and keeps entered values when the dialog closes", async () => {
    // An ID of 0 counts as no stored link, because the form's fields are filled only from a record
    // with a truthy ID.
    server.replies[STORED] = { id: 0 }
    await openModal({})
    await field("AniList ID")
    // The parent ID is still empty, so this click must send nothing. The check for a single POST
    // at the end proves it.
    click("Save")
    click("Select parent")
    await userEvent.type(await field("Special Offset"), "2")
    await userEvent.tab()
    await setOpen(false)
    await setOpen(true)
    expect((await field("AniList ID")).value).toBe("7")
    // The suggestion disappears once the field holds the suggested ID.
    expect(screen.queryByRole("button", { name: "Select parent" })).toBeNull()
    click("Save")
    await waitFor(() => expect(server.events).toContain("success: Metadata updated"))
    const sent = server.events.filter((event) => event.startsWith("POST"))
    expect(sent).toEqual(['POST /metadata/parent {"mediaId":21,"parentId":7,"specialOffset":2}'])
})

test("fills the form with the stored link, even if that changes later, and can change or remove it", async () => {
    server.replies[STORED] = { id: 3, parentId: 12345, specialOffset: 2 }
    await openModal({})
    expect((await field("AniList ID")).value).toBe("12345")
    expect((await field("Special Offset")).value).toBe("2")
    // Another link arrives while the dialog is open. Its parent ID must replace the 12345 in the
    // field.
    server.replies[STORED] = { id: 3, parentId: 7, specialOffset: 2 }
    await act(() => queryClient.invalidateQueries())
    await waitFor(async () => expect((await field("AniList ID")).value).toBe("7"))
    await userEvent.clear(await field("AniList ID"))
    await userEvent.type(await field("AniList ID"), "9")
    await userEvent.tab()
    click("Save")
    // The request contains the offset of 2 as well, although the user changed just the parent ID.
    await waitFor(() =>
        expect(server.events).toContain('POST /metadata/parent {"mediaId":21,"parentId":9,"specialOffset":2}'),
    )
    // The button is busy while the save is pending, so a click before that ends would have no
    // effect.
    await waitFor(() => expect(screen.getByRole("button", { name: "Remove" })).toHaveProperty("disabled", false))
    click("Remove")
    await waitFor(() => expect(server.events).toContain("success: Metadata removed"))
})

test("fetches and removes the information about filler episodes, and closes when its page is unmounted", async () => {
    await openModal({ anidbId: 5, media: { format: "TV" } })
    click("Fetch filler info")
    await waitFor(() => expect(server.events).toContain('POST /metadata-provider/filler {"mediaId":21}'))
    const removal = await screen.findByRole("button", { name: "Remove filler info" })
    // Both filler buttons are disabled while either request runs, so the test waits for the first
    // one to finish.
    await waitFor(() => expect(removal).toHaveProperty("disabled", false))
    fireEvent.click(removal)
    await waitFor(() => expect(server.events).toContain('DELETE /metadata-provider/filler {"mediaId":21}'))
    // Unmounts the page, which runs the effect cleanup that sets the atom to `false`.
    cleanup()
    expect(appStore.get(entryMetadataModalOpenAtom)).toBe(false)
})
