import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import type { Action } from "sonner"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { toast } from "@/core/browser/toast"
import type { Announcement } from "@/core/records/announcement"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { Announcements } from "./announcements"
import { dismissedAnnouncementsAtom } from "./dismissed-announcements"
import { selectVisibleAnnouncements } from "./visible-announcements"

const server = createFakeServer()
const ADDRESS = "POST /announcements"

beforeEach(() => {
    vi.spyOn(console, "info").mockReturnValue()
    appStore.set(dismissedAnnouncementsAtom, [])
})

const serve = (...announcements: Announcement[]) => {
    server.replies[ADDRESS] = announcements
}
const readDismissed = () => appStore.get(dismissedAnnouncementsAtom)
const dialogs = () => screen.queryAllByRole("dialog").map(({ textContent }) => textContent)

test("sorts announcements by priority, and leaves out dismissed ones unless they have become non-dismissible", () => {
    const announcements = [
        { id: "a", priority: 1 },
        { id: "b" },
        { id: "c", priority: 5 },
        { id: "d", priority: 1 },
        { id: "e", priority: 9 },
        { id: "f", notDismissible: true },
    ]
    const visible = selectVisibleAnnouncements(announcements, ["e", "f"])
    expect(visible.map(({ id }) => id)).toEqual(["c", "a", "d", "b", "f"])
})

test("keeps a dialog dismissed until the server stops sending its announcement", async () => {
    const sale = { id: "sale", type: "dialog", message: "Half price" } as const
    serve(sale, { id: "other", type: "hologram", message: "Unseen" })
    const { push } = renderWithServerEvents(<Announcements />)
    const dialog = await screen.findByRole("dialog", { name: "Announcement" })
    within(dialog).getByText("Half price")
    await userEvent.click(within(dialog).getByRole("button", { name: "OK" }))
    expect(dialogs()).toEqual([])

    await push("check-for-announcements")
    await waitFor(() => expect(server.events).toHaveLength(2))
    expect(readDismissed()).toEqual(["sale"])

    serve()
    await push("check-for-announcements")
    await waitFor(() => expect(readDismissed()).toEqual([]))
    serve(sale)
    await push("check-for-announcements")
    await screen.findByRole("dialog")
})

test("keeps showing announcements while checking for new ones, and if that fails", async () => {
    serve({ id: "down", type: "banner", title: "Maintenance", message: "Tonight", notDismissible: true })
    const { push } = renderWithServerEvents(<Announcements />)
    await screen.findByText("Maintenance")
    expect(screen.queryByRole("button")).toBeNull()

    server.refused.add(ADDRESS)
    await push("check-for-announcements")
    screen.getByText("Maintenance")
    await waitFor(() => expect(server.events.at(-1)).toContain("error: "))
    screen.getByText("Maintenance")

    server.refused.clear()
    serve({ id: "sale", type: "banner", title: "Sale" })
    await push("check-for-announcements")
    await waitFor(() => expect(screen.queryByText("Maintenance")).toBeNull())
    await userEvent.click(await screen.findByRole("button"))
    expect(screen.queryByText("Sale")).toBeNull()
    expect(readDismissed()).toEqual(["sale"])
})

test("keeps a dialog open that can't be dismissed, and doesn't show the next one yet", async () => {
    serve(
        { id: "2", type: "dialog", title: "Second", priority: 1 },
        { id: "1", type: "dialog", title: "First", priority: 2, notDismissible: true },
    )
    renderWithServerEvents(<Announcements />)
    await screen.findByRole("dialog", { name: "First" })
    await userEvent.keyboard("{Escape}")
    expect(dialogs()).toEqual(["First"])
    expect(readDismissed()).toEqual([])
})

test("shows a toast once, and dismisses its announcement when the toast is closed, unless the announcement can't be dismissed", async () => {
    serve(
        { id: "new", type: "toast", severity: "critical", message: "New" },
        { id: "fixed", type: "toast", message: "Fixed", notDismissible: true },
        { id: "old", type: "toast", severity: "warning", message: "Old" },
    )
    const { push } = renderWithServerEvents(<Announcements />)
    const toasts = () => server.events.filter((event) => !event.startsWith("POST"))
    await waitFor(() => expect(toasts()).toEqual(["warning: Old", "info: Fixed", "error: New"]))
    await push("check-for-announcements")
    await waitFor(() => expect(server.events).toHaveLength(5))
    expect(toasts()).toHaveLength(3)

    for (const { mock } of [vi.mocked(toast.info), vi.mocked(toast.error)]) {
        act(() => mock.lastCall?.[1]?.onDismiss?.({ id: "" }))
    }
    expect(vi.mocked(toast.info).mock.lastCall?.[1]?.action).toBeUndefined()
    expect(readDismissed()).toEqual(["new"])
    const okButton = vi.mocked(toast.warning).mock.lastCall?.[1]?.action as Action
    act(() => okButton.onClick({} as never))
    expect(readDismissed()).toEqual(["new", "old"])
})

test("renders only actions that are links with a web URL", async () => {
    const links = ["https://news.example/1", "javascript:alert(1)", ""].map((url) => ({
        type: "link",
        url,
        label: url,
    }))
    serve({
        id: "1",
        type: "banner",
        title: "News",
        actions: [...links, { type: "quiz", url: "https://quiz.example" }],
    })
    renderWithServerEvents(<Announcements />)
    await screen.findByText("News")
    expect(screen.getAllByRole("link").map((link) => link.getAttribute("href"))).toEqual(["https://news.example/1"])
})
