import { fireEvent, screen, waitFor } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { toScheduleItem } from "./airing-schedule"
import { HomeScheduleCalendar } from "./home-schedule-calendar"

const server = createFakeServer()
const NOW = new Date("2026-05-20T12:00:00.700")

beforeEach(() => {
    vi.useFakeTimers({ toFake: ["Date"], now: NOW })
    vi.stubGlobal("innerWidth", 1440)
})

test("the global calendar requests four weeks, with two pages each", async () => {
    await renderOnTestPage(<HomeScheduleCalendar item={{ options: { type: "global" } }} />)
    await waitFor(() => expect(server.events).toHaveLength(8))
    const daysFromNow = (seconds: number) => (seconds * 1000 - NOW.getTime() + 700) / 86_400_000
    const requests = server.events.map((event) => {
        const body = JSON.parse(event.slice(event.indexOf("{")))
        const window = [daysFromNow(body.airingAt_greater), daysFromNow(body.airingAt_lesser)]
        return [body.page, body.perPage, ...window, body.notYetAired, ...body.sort].join(" ")
    })
    expect(requests).toEqual([
        "1 100 -14 -7 false TIME",
        "2 100 -14 -7 false TIME",
        "1 200 -7 0 false TIME",
        "2 200 -7 0 false TIME",
        "1 100 0 7 true TIME",
        "2 100 0 7 true TIME",
        "1 100 7 14 true TIME",
        "2 100 7 14 true TIME",
    ])
})

test("shows anime that aren't in the user's lists, and skips airings without an anime", async () => {
    const airingAt = NOW.getTime() / 1000
    const media = { id: 7, title: { userPreferred: "Night Bus" } }
    const airingSchedules = [{ airingAt, episode: 2, media }, { airingAt, episode: 3 }, null]
    const replies = [{ Page: { airingSchedules } }]
    vi.stubGlobal("fetch", async () => Response.json({ data: replies.pop() }))
    await renderOnTestPage(<HomeScheduleCalendar item={{ options: { type: "global" } }} />)
    expect((await screen.findByText("Night Bus")).closest("a")?.getAttribute("href")).toBe("/entry?id=7")
    expect(screen.getAllByText(/^Ep\./)).toHaveLength(1)
})

test("doesn't show a partially loaded calendar, and Retry requests only the missing part", async () => {
    const airing = { airingAt: NOW.getTime() / 1000, media: { id: 7, title: { userPreferred: "Night Bus" } } }
    const failures = [Response.json({ error: "refused" }, { status: 500 })]
    const send = vi.fn(async () => failures.pop() ?? Response.json({ data: { Page: { airingSchedules: [airing] } } }))
    vi.stubGlobal("fetch", send)
    await renderOnTestPage(<HomeScheduleCalendar item={{ options: { type: "global" } }} />)
    const retry = await screen.findByRole("button", { name: "Retry" })
    expect(screen.queryByText("Night Bus")).toBeNull()

    fireEvent.click(retry)
    await screen.findAllByText("Night Bus")
    expect(send).toHaveBeenCalledTimes(9)
})

test.each([
    [
        { episodes: 12, bannerImage: "banner.png" },
        { isSeasonFinale: true, image: "banner.png" },
    ],
    [
        { episodes: 13, coverImage: { medium: "cover.png" } },
        { isSeasonFinale: false, image: "cover.png" },
    ],
    [{ format: "MOVIE" } as const, { isSeasonFinale: false, isMovie: true }],
])("converts an airing of %o to %o", (media, item) => {
    const airing = { airingAt: Date.UTC(2026, 4, 20, 12) / 1000, episode: 12, media: { id: 7, ...media } }
    expect(toScheduleItem(airing)).toMatchObject({ dateTime: "2026-05-20T12:00:00.000Z", episodeNumber: 12, ...item })
})
