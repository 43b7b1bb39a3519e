import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { listEntryDialogAtom } from "@/entry/media/list-entry-dialog-state"
import { ListEntryDialog } from "./list-entry-dialog"
import { MediaEntryCard } from "./media-entry-card"
import "@/entry/media/anilist-media-entry-form"
import "./media-entry-card-popup"

createFakeServer()

beforeEach(() => appStore.set(serverStatusAtom, { user: { isSimulated: true } }))

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(listEntryDialogAtom, undefined)
})

function list(name: string) {
    const media = { id: 21, title: { userPreferred: "Night Bus North" }, episodes: 12 }
    return (
        <>
            <ListEntryDialog />
            <section key={name}>
                <MediaEntryCard type="anime" media={media} listData={{ status: "CURRENT", progress: 3 }} />
                <MediaEntryCard type="anime" media={{ id: 34, title: { userPreferred: "Saltbridge" } }} listData={{}} />
            </section>
        </>
    )
}

async function pressEdit(mediaId: number) {
    const card = document.querySelector(`[data-media-id="${mediaId}"]`) as HTMLElement
    await userEvent.hover(card)
    await userEvent.click(await within(card).findByRole("button", { name: "Edit list entry" }))
}

async function openEditor() {
    const view = await renderOnTestPage(list("Watching"), "/lists")
    const user = userEvent.setup()
    await pressEdit(21)
    await screen.findByLabelText("Progress")
    return { ...view, user }
}

test("keeps typed values when the card moves to another list, and focuses the card after the dialog closes", async () => {
    const { user, rerender } = await openEditor()
    await user.clear(screen.getByLabelText("Progress"))
    await user.type(screen.getByLabelText("Progress"), "7")
    rerender(list("Completed"))
    expect(screen.getByLabelText<HTMLInputElement>("Progress").value).toBe("7")

    await user.keyboard("{Escape}")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    await waitFor(() =>
        expect(document.activeElement).toBe(document.querySelector("[data-media-entry-card-body-link]")),
    )
})

test("closes when the entry is deleted", async () => {
    const { user } = await openEditor()
    await user.click(screen.getByRole("button", { name: "Delete" }))
    await user.click(await screen.findByRole("button", { name: "Confirm" }))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("closes when another page opens, but not when a filter in the URL changes", async () => {
    const { history } = await openEditor()
    await act(async () => history.push("/lists?sort=score"))
    expect(screen.getByRole("dialog")).toBeTruthy()
    await act(async () => history.push("/discover"))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("shows the entry of another anime when the dialog opens again", async () => {
    const { user } = await openEditor()
    await user.keyboard("{Escape}")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    await pressEdit(34)
    expect(await screen.findByRole("dialog", { name: "Saltbridge" })).toBeTruthy()
})
