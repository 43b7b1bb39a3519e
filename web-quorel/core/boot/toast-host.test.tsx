import { render, screen, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { reportFailedQuery } from "../api/failure-toasts"
import { toast } from "../browser/toast"
import { ClientProviders } from "./client-providers"

beforeEach(() => {
    // There no toast closes by itself: on a slow machine the first would be gone before the last is there.
    vi.spyOn(document, "hidden", "get").mockReturnValue(true)
    render(<ClientProviders>Page</ClientProviders>)
})

afterEach(async () => {
    const sonner = await import("sonner")
    sonner.toast.dismiss()
    // A removed one is drawn for a while, and must not outlive the page.
    await waitFor(() => expect(document.querySelector("[data-sonner-toast]")).toBeNull())
})

const getToasts = () =>
    [...document.querySelectorAll("[data-sonner-toast]:not([data-removed=true])")].map((element) => element.textContent)

test("toasts show in their order", async () => {
    toast.error("The server is away")
    toast.success("It is back")
    await waitFor(() => expect(getToasts()).toEqual(["It is back", "The server is away"]))
})

test("queries that fail alike share one toast", async () => {
    vi.spyOn(console, "error").mockReturnValue()
    for (const query of ["first", "second"]) reportFailedQuery(new Error(query))
    toast.info("After them")
    await waitFor(() => expect(getToasts()).toEqual(["After them", "Unknown error"]))
})

test("only text is shown", async () => {
    for (const text of [{}, ["text"], 1, null, undefined, "", " "]) toast.warning(text)
    toast("Text")
    await waitFor(() => expect(getToasts()).toEqual(["Text"]))
})

test("of a flood the latest few are shown, beside what stays until it is closed", async () => {
    toast.warning("Announcement", { duration: Number.POSITIVE_INFINITY })
    toast.info("Event 0")
    await screen.findByText("Event 0")
    for (let event = 1; event <= 1000; event++) toast.info(`Event ${event}`)
    toast.error("Not saved")
    const latest = ["Not saved", "Event 1000", "Event 999", "Event 998", "Announcement"]
    await waitFor(() => expect(getToasts()).toEqual(latest))
})

test("errors outlast other messages, and can be read while there is one", async () => {
    const isReadable = () => document.querySelector("[data-type=error]")?.matches("[data-visible=true]")
    const areApart = () => !document.querySelector("[data-sonner-toast][data-expanded=false]")
    toast.warning("Announcement", { duration: Number.POSITIVE_INFINITY })
    toast.error("Not saved")
    await screen.findByText("Not saved")
    for (const event of ["1", "2", "3", "4", "5"]) toast.success(event)
    await waitFor(() => expect(getToasts()).toEqual(["5", "4", "3", "Not saved", "Announcement"]))
    expect([isReadable(), areApart()]).toEqual([true, true])

    for (const event of ["6", "7", "8"]) toast.error(event)
    toast.success("9")
    await waitFor(() => expect(getToasts()).toEqual(["8", "7", "6", "Not saved", "Announcement"]))
})

test("a repeated text counts as new", async () => {
    toast.error("Unknown error", { id: "Unknown error" })
    for (const event of ["1", "2", "3"]) toast.info(event)
    await waitFor(() => expect(getToasts()).toEqual(["3", "2", "1", "Unknown error"]))
    toast.error("Unknown error", { id: "Unknown error" })
    toast.info("4")
    await waitFor(() => expect(getToasts()).toEqual(["4", "3", "2", "Unknown error"]))
})

test.each(["Saved", "Failed"])("one toast says how something goes and then that it has %s", async (end) => {
    let finish = (): void => {}
    const course = new Promise<void>((resolve, reject) => {
        finish = end === "Saved" ? resolve : reject
    })
    toast.promise(course, { loading: "Saving...", success: "Saved", error: "Failed" })
    await waitFor(() => expect(getToasts()).toEqual(["Saving..."]))
    finish()
    await waitFor(() => expect(getToasts()).toEqual([end]))
})

test("toasts come back after somebody else has changed their elements", async () => {
    vi.spyOn(console, "error").mockReturnValue()
    toast("First")
    const first = await screen.findByText("First")
    first.closest("li")?.remove()
    toast("Second")
    await waitFor(() => expect(document.querySelector("[data-sonner-toaster]")).toBeNull())
    toast("Third")
    await waitFor(() => expect(getToasts()).toEqual(["Third", "Second", "First"]))
})
