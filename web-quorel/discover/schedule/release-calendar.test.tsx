/*
 * Tests the calendar through its rendered output, with the date fixed to noon on May 20, 2026 and
 * a wide window unless a test changes it. A test either passes airings to `show`, which bypasses
 * the schedule request and the status filter, or passes none, so that the calendar loads its
 * schedule from the fake server. Settings live in an app-wide store and in localStorage, so both
 * are reset around the tests.
 */
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { ScheduleItem } from "@/core/records/library-collection"
import { anilistListDataByMediaIdAtom } from "@/core/state/anilist-anime-collection"
import { appStore } from "@/core/state/app-store"
import { calendarWeekStartsOnAtom } from "@/core/state/calendar-week-start"
import { ReleaseCalendar } from "./release-calendar"
import { calendarDisableAnimationsAtom, releaseCalendarParamsAtom } from "./release-calendar-settings"

const server = createFakeServer()

beforeEach(() => {
    // Fakes only `Date`, so that the real timers behind `findBy` queries and `waitFor` keep
    // running. The time has no zone and is therefore local, which makes today May 20 wherever the
    // tests run.
    vi.useFakeTimers({ toFake: ["Date"], now: new Date("2026-05-20T12:00:00") })
    // Wide enough for the month grid. Tests of the mobile list set 390 instead.
    vi.stubGlobal("innerWidth", 1440)
    localStorage.clear()
})

// The store outlives a rendered page, so a setting changed in one test would otherwise carry over
// to the next. A week start of 1 is Monday.
afterEach(() => {
    appStore.set(anilistListDataByMediaIdAtom, {})
    appStore.set(calendarWeekStartsOnAtom, 1)
    appStore.set(calendarDisableAnimationsAtom, false)
    appStore.set(releaseCalendarParamsAtom, {
        indicateWatchedEpisodes: true,
        listStatuses: ["CURRENT", "PLANNING", "COMPLETED", "PAUSED"],
    })
})

/** Creates an airing at noon on a day in May. */
function airing(day: number, title: string, more: ScheduleItem = {}): ScheduleItem {
    // Day 4 has to become "04", because "2026-05-4" is not a valid ISO date and would not match
    // the `datetime` attributes.
    const date = `2026-05-${String(day).padStart(2, "0")}`
    // `more` comes last so that it can override any default. The image is named after the title,
    // so an image's `src` tells which airing is shown.
    return { mediaId: 7, title, dateTime: `${date}T12:00:00`, episodeNumber: 3, image: `${title}.png`, ...more }
}

/**
 * Without `items`, `airings` stays undefined and the calendar loads the user's own schedule. An
 * empty array is truthy, so it counts as a finished request without airings.
 */
async function show(items?: ScheduleItem[]) {
    const airings = items && { data: items, error: null, isFetching: false, refetch: vi.fn() }
    const { container } = await renderOnTestPage(<ReleaseCalendar airings={airings} />)
    const part = (suffix: string, within: ParentNode = container) =>
        Array.from(within.querySelectorAll<HTMLElement>(`[data-schedule-calendar-${suffix}]`))
    // Looks a day up by its full date, because the grid can also contain days of the previous
    // month. Throwing names the absent date, where returning undefined would fail later with a
    // vaguer message.
    const dayOf = (date: string) => {
        const day = part("day-item").find((cell) => cell.querySelector(`[datetime="${date}"]`))
        if (!day) throw new Error(`${date} is not shown`)
        return day
    }
    return { part, dayOf }
}

test("shows four airings of a busy day, the others in a popover, and all of them in a dialog", async () => {
    // The index serves as the media ID, so "E" gets ID 4, which the link in the popover is checked
    // against.
    const { part, dayOf } = await show(
        ["A", "B", "C", "D", "E"].map((name, index) => airing(4, name, { mediaId: index })),
    )
    const day = dayOf("2026-05-04")
    expect(part("event-item-name", day).map(({ textContent }) => textContent)).toEqual(["A", "B", "C", "D"])

    // Four of the five airings fit into the cell, which leaves one for the popover.
    await userEvent.click(within(day).getByRole("button", { name: "+ 1 more" }))
    const others = await screen.findByRole("dialog")
    const other = within(others).getByRole("link")
    // `textContent` joins the parts without spaces: title "E", "Ep. 3" and "12:00".
    expect([other.textContent, other.getAttribute("href")]).toEqual(["EEp. 312:00", "/entry?id=4"])
    // The popover has the role `dialog` too, so it is closed before the day's dialog is opened and
    // queried.
    await userEvent.keyboard("{Escape}")

    await userEvent.click(within(day).getByRole("button", { name: "Monday, May 4: 5 episodes" }))
    const dialog = await screen.findByRole("dialog", { name: "Monday, May 4, 2026" })
    expect(within(dialog).getByText("5 scheduled episodes")).toBeTruthy()
    expect(within(dialog).getAllByRole("link")).toHaveLength(5)
    await userEvent.keyboard("{Escape}")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("shows the image and caption of the hovered airing", async () => {
    // The title has 29 characters, one more than the caption keeps: the last letter is replaced by
    // "...".
    const long = "A name of twenty-nine letters"
    const { part, dayOf } = await show([airing(4, "First"), airing(4, long, { mediaId: 8, isSeasonFinale: true })])
    const day = dayOf("2026-05-04")
    // These are functions because hovering changes the elements, so each check has to query the
    // DOM again. The caption is undefined while no airing is hovered.
    const picture = () => part("day-background-image", day)[0]?.getAttribute("src")
    const caption = () => part("day-hovered-event", day)[0]?.textContent
    expect([picture(), caption()]).toEqual(["First.png", undefined])

    await userEvent.hover(within(day).getByText(long))
    expect([picture(), caption()]).toEqual([`${long}.png`, "A name of twenty-nine letter... Finale Ep. 3 - 12:00"])
    await userEvent.unhover(within(day).getByText(long))
    expect([picture(), caption()]).toEqual(["First.png", undefined])
})

test("cycles through the images of a day unless animations are disabled", async () => {
    // Replaces the fake clock from `beforeEach` with one that also controls intervals, so the test
    // can advance the image cycle by hand. `setTimeout` stays real.
    vi.useFakeTimers({ toFake: ["Date", "setInterval", "clearInterval"], now: new Date("2026-05-20T12:00:00") })
    const { part } = await show([airing(4, "First"), airing(4, "Second", { mediaId: 8 })])
    const pictureAfter = (seconds: number) => {
        // `act` applies the state updates caused by the interval before the image is read.
        act(() => void vi.advanceTimersByTime(seconds * 1000))
        return part("day-background-image")[0]?.getAttribute("src")
    }
    // The checks fall at 5, 10 and 15 seconds, and the image changes between them.
    expect([pictureAfter(5), pictureAfter(5), pictureAfter(5)]).toEqual(["First.png", "Second.png", "First.png"])
    pictureAfter(5)
    fireEvent.click(screen.getByRole("button", { name: "Calendar settings" }))
    fireEvent.click(await screen.findByRole("switch", { name: "Disable image transitions" }))
    // The first image is shown right after the switch is clicked, without any time passing, and is
    // still there ten seconds later.
    expect([pictureAfter(0), pictureAfter(10)]).toEqual(["First.png", "First.png"])
    expect(localStorage.getItem("tov-calendar-disable-animations")).toBe("true")
})

test("filters the user's own schedule by list status, and marks watched episodes", async () => {
    // The airings cover the four cases: episode 3 already watched (progress 3), not yet watched
    // (progress 2), a status that is not selected, and an anime without list data.
    server.replies["GET /library/schedule"] = [
        airing(4, "Watched", { mediaId: 1, isSeasonFinale: true }),
        airing(5, "Ahead", { mediaId: 2, isSeasonFinale: true }),
        airing(6, "Dropped", { mediaId: 3 }),
        airing(7, "Unlisted", { mediaId: 4 }),
    ]
    appStore.set(anilistListDataByMediaIdAtom, {
        1: { status: "COMPLETED", progress: 3 },
        2: { status: "CURRENT", progress: 2 },
        3: { status: "DROPPED" },
    })
    const { part } = await show()
    await screen.findByText("Watched")
    const lines = () =>
        part("event-item-text").map((line) => [
            line.textContent,
            line.querySelector("[role=img]")?.getAttribute("aria-label"),
        ])
    // Both remaining airings are season finales, but the watched mark takes precedence over the
    // finale icon.
    expect(lines()).toEqual([
        ["Watched", "Watched"],
        ["Ahead", "Season finale"],
    ])

    await userEvent.click(screen.getByRole("button", { name: "Calendar settings" }))
    await userEvent.click(screen.getByRole("switch", { name: "Indicate watched episodes" }))
    // The watched mark disappears, and no finale icon takes its place.
    expect(lines()[0]).toEqual(["Watched", undefined])
    await userEvent.click(screen.getByRole("checkbox", { name: "Watching" }))
    // "Watching" stands for `CURRENT`, so unticking it removes "Ahead", while "Watched" stays
    // because its status is `COMPLETED`.
    expect(lines()).toEqual([["Watched", undefined]])
    expect(JSON.parse(localStorage.getItem("tov-release-calendar-params") ?? "")).toEqual({
        indicateWatchedEpisodes: false,
        listStatuses: ["PLANNING", "COMPLETED", "PAUSED"],
    })
})

// The user's own schedule needs both the airings and the lists, so the failure of either request
// has to surface as an error.
test.each(["GET /library/schedule", "GET /anilist/collection"])(
    "in a narrow window, shows an error instead of an empty schedule if %s fails",
    async (request) => {
        vi.stubGlobal("innerWidth", 390)
        server.replies["GET /library/schedule"] = null
        server.refused.add(request)
        await show()
        const retry = await screen.findByRole("button", { name: "Retry" })
        // Texts for empty days and months start with "No ", so this would catch an empty list
        // shown along with the error.
        expect(screen.queryByText(/^No /)).toBeNull()

        // The server has to accept requests again before the retry. The `null` reply then counts
        // as a schedule without airings.
        server.refused.clear()
        fireEvent.click(retry)
        expect(await screen.findByText("No episodes scheduled for today")).toBeTruthy()
    },
)

test("starts weeks on Sunday if the user selects it, and opens the next months and the previous one", async () => {
    const { part } = await show([])
    const weekdays = () => part("desktop")[0]?.firstElementChild?.textContent
    const shown = () => [part("header-title")[0]?.textContent, part("day-date")[0]?.getAttribute("datetime")]
    // May 1, 2026 is a Friday, so a grid with weeks from Monday begins on April 27, and one with
    // weeks from Sunday on April 26.
    expect([weekdays(), ...shown()]).toEqual(["MonTueWedThuFriSatSun", "May 2026", "2026-04-27"])

    await userEvent.click(screen.getByRole("button", { name: "Calendar settings" }))
    // Airings were passed in, so the status filter is not offered.
    expect(screen.queryByText("Status")).toBeNull()
    await userEvent.click(screen.getByRole("radio", { name: "Sunday" }))
    await userEvent.keyboard("{Escape}")
    expect([weekdays(), ...shown()]).toEqual(["SunMonTueWedThuFriSat", "May 2026", "2026-04-26"])

    fireEvent.click(screen.getByRole("button", { name: "Next month" }))
    fireEvent.click(screen.getByRole("button", { name: "Next month" }))
    // July 1 is a Wednesday, so its week begins on Sunday, June 28. June 1 is a Monday, which puts
    // May 31 first in the check after that.
    expect(shown()).toEqual(["July 2026", "2026-06-28"])
    fireEvent.click(screen.getByRole("button", { name: "Previous month" }))
    expect(shown()).toEqual(["June 2026", "2026-05-31"])
})

test("lists today and the days with airings in a narrow window, starting with today", async () => {
    vi.stubGlobal("innerWidth", 390)
    const { part } = await show([airing(4, "Watched finale", { isSeasonFinale: true })])
    // Just today is listed at first. May 4 is in the past and stays behind the "1 earlier day"
    // button.
    expect(part("mobile-list-day-item")).toHaveLength(1)
    fireEvent.click(screen.getByRole("button", { name: "1 earlier day" }))
    expect(part("mobile-list-day-item").map(({ textContent }) => textContent)).toEqual([
        "4MondayMay 41 episodeWatched finaleEpisode 3•12:00•Finale",
        "20WednesdayMay 20No episodes scheduled for today",
    ])
    // There is a single link, because today has no airings. ID 7 is the default of `airing`.
    expect(screen.getByRole("link").getAttribute("href")).toBe("/entry?id=7")
    fireEvent.click(screen.getByRole("button", { name: "Next month" }))
    fireEvent.click(screen.getByRole("button", { name: "Next month" }))
    // July contains neither today nor an airing, so a message replaces the list of days.
    expect(part("mobile-list")[0]?.textContent).toBe("No scheduled episodes for this month")
})
