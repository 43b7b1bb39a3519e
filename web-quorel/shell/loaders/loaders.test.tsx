import { act, screen } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { IndefiniteLoader } from "./indefinite-loader"
import { RateLimitLoader } from "./rate-limit-loader"

beforeEach(() => {
    vi.useFakeTimers()
    vi.spyOn(console, "info").mockReturnValue()
    return () => vi.useRealTimers()
})

const pass = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) await act(() => vi.advanceTimersByTimeAsync(1000))
}

test("counts down the wait for AniList, and restarts with the server's latest event", async () => {
    const { push } = renderWithServerEvents(<RateLimitLoader />)
    const readBar = () => Number(screen.getByRole("progressbar").getAttribute("aria-valuenow"))
    const text = () => document.body.textContent

    await push("anilist-rate-limit", 30)
    expect(text()).toBe("AniList rate limit: retrying in 30s")
    expect(readBar()).toBe(100)
    await pass(1)
    expect(readBar()).toBeCloseTo(96.7, 1)

    for (const nonsense of [0, -5, "10", null]) await push("anilist-rate-limit", nonsense)
    expect(text()).toContain("29s")

    await push("anilist-rate-limit", 10)
    expect(text()).toContain("10s")
    expect(readBar()).toBe(100)
    await pass(9)
    expect(text()).toContain("1s")
    await pass(1)
    expect(text()).toBe("")
})

test("shows a bar until the server's last task has ended", async () => {
    const { push } = renderWithServerEvents(<IndefiniteLoader />)
    const isShown = () => screen.queryByRole("progressbar") !== null

    await push("show-indefinite-loader", "")
    expect(isShown()).toBe(false)
    await push("show-indefinite-loader", "scan")
    await push("show-indefinite-loader", "scan")
    await push("show-indefinite-loader", "sync")
    await push("hide-indefinite-loader", "scan")
    expect(isShown()).toBe(true)
    await push("hide-indefinite-loader", "sync")
    expect(isShown()).toBe(false)
})

test("hides the bar 180 s after the last task started or ended, even if a running task is reported again", async () => {
    const { push } = renderWithServerEvents(<IndefiniteLoader />)
    await push("show-indefinite-loader", "scan")
    await pass(100)
    await push("hide-indefinite-loader", "another")
    await pass(100)
    await push("show-indefinite-loader", "scan")
    await pass(79)
    expect(screen.queryByRole("progressbar")).not.toBeNull()
    await pass(1)
    expect(screen.queryByRole("progressbar")).toBeNull()
})
