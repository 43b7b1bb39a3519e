import { render, screen, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { reportFailedQuery } from "../api/failure-toasts"
import { toast } from "../browser/toast"
import { ClientProviders } from "./client-providers"

beforeEach(() => {
    // Toasts on a hidden page don't close automatically. Otherwise, the first toast could disappear on a slow machine
    // before the last one appears.
    vi.spyOn(document, "hidden", "get").mockReturnValue(true)
    render(<ClientProviders>Page</ClientProviders>)
})

afterEach(async () => {
    const sonner = await import("sonner")
    sonner.toast.dismiss()
    // Dismissed toasts fade out before they are removed, and must not outlive the page.
    await waitFor(() => expect(document.querySelector("[data-sonner-toast]")).toBeNull())
})

const getToasts = () =>
    [...document.querySelectorAll("[data-sonner-toast]:not([data-removed=true])")].map((element) => element.textContent)

test("shows the newest toast first", async () => {
    toast.error("The server is away")
    toast.success("It is back")
    await waitFor(() => expect(getToasts()).toEqual(["It is back", "The server is away"]))
})

test("shows one toast for several queries that fail with the same message", async () => {
    vi.spyOn(console, "error").mockReturnValue()
    for (const query of ["first", "second"]) reportFailedQuery(new Error(query))
    toast.info("After them")
    await waitFor(() => expect(getToasts()).toEqual(["After them", "Unknown error"]))
})

test("ignores everything but text", async () => {
    for (const text of [{}, ["text"], 1, null, undefined, "", " "]) toast.warning(text)
    toast("Text")
    await waitFor(() => expect(getToasts()).toEqual(["Text"]))
})

test("shows only the latest of many toasts, besides those that stay until the user closes them", async () => {
    toast.warning("Announcement", { duration: Number.POSITIVE_INFINITY })
    toast.info("Event 0")
    await screen.findByText("Event 0")
    for (let event = 1; event <= 1000; event++) toast.info(`Event ${event}`)
    toast.error("Not saved")
    const latest = ["Not saved", "Event 1000", "Event 999", "Event 998", "Announcement"]
    await waitFor(() => expect(getToasts()).toEqual(latest))
})

test("removes errors last, and expands all toasts while there is an error", async () => {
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

test("a repeated message with the same ID doesn't add a second toast", async () => {
    toast.error("Unknown error", { id: "Unknown error" })
    for (const event of ["1", "2", "3"]) toast.info(event)
    await waitFor(() => expect(getToasts()).toEqual(["3", "2", "1", "Unknown error"]))
    toast.error("Unknown error", { id: "Unknown error" })
    toast.info("4")
    await waitFor(() => expect(getToasts()).toEqual(["4", "3", "2", "Unknown error"]))
})

test.each(["Saved", "Failed"])("replaces the loading message of a promise with its result: %s", async (end) => {
    let finish = (): void => {}
    const course = new Promise<void>((resolve, reject) => {
        finish = end === "Saved" ? resolve : reject
    })
    toast.promise(course, { loading: "Saving...", success: "Saved", error: "Failed" })
    await waitFor(() => expect(getToasts()).toEqual(["Saving..."]))
    finish()
    await waitFor(() => expect(getToasts()).toEqual([end]))
})

test("shows toasts again after other code has removed their elements", async () => {
    vi.spyOn(console, "error").mockReturnValue()
    toast("First")
    const first = await screen.findByText("First")
    first.closest("li")?.remove()
    toast("Second")
    await waitFor(() => expect(document.querySelector("[data-sonner-toaster]")).toBeNull())
    toast("Third")
    await waitFor(() => expect(getToasts()).toEqual(["Third", "Second", "First"]))
})
