/*
 * Renders the small parts of the header that show facts about a media and compares their whole
 * text. `textContent` joins neighboring elements without a space, which is why a season and a
 * badge run together in the expected texts.
 */
import { render } from "@testing-library/react"
import type { ComponentProps } from "react"
import { expect, test } from "vitest"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import { MediaPageHeaderDate } from "./media-page-header-date"
import { MediaPageHeaderListBadges, MediaPageHeaderListStatus } from "./media-page-header-list-state"

const april = { year: 2024, month: 4 }

// The third case has no month and falls back to January, and its finished status adds no badge. In
// the last case the year is missing, so nothing at all is rendered.
test.each<[string, ComponentProps<typeof MediaPageHeaderDate>]>([
    ["Apr 2024 - SpringReleasing", { startDate: april, season: "SPRING", status: "RELEASING" }],
    ["Apr 2024Not yet released", { startDate: april, status: "NOT_YET_RELEASED" }],
    ["Jan 2024", { startDate: { year: 2024, month: null }, status: "FINISHED" }],
    ["", { startDate: { month: 4 }, season: "SPRING", status: "RELEASING" }],
])("shows the release as %j", (text, release) => {
    expect(render(<MediaPageHeaderDate {...release} />).container.textContent).toBe(text)
})

// The tooltip's words, such as "2 rereads", aren't part of the expected text, because the tooltip
// is closed. A count of 0 shows no badge, and a count without a status is shown alone.
test.each<[string, EntryType, EntryListData | undefined]>([
    ["Watching", "anime", { status: "CURRENT" }],
    ["Reading2", "manga", { status: "CURRENT", repeat: 2 }],
    ["Completed", "anime", { status: "COMPLETED", repeat: 0 }],
    ["1", "anime", { repeat: 1 }],
    ["", "anime", undefined],
])("shows the list status as %j", (text, type, listData) => {
    expect(render(<MediaPageHeaderListStatus type={type} listData={listData} />).container.textContent).toBe(text)
})

// "8.512/12" is the score 8.5 followed by the progress 12/12. A score of 0 adds no text, and a
// total of 0 is shown as a dash.
test.each<[string, boolean, ComponentProps<typeof MediaPageHeaderListBadges>]>([
    ["8.512/12", false, { score: 85, progress: 12, progressTotal: 12 }],
    ["6/13", true, { score: 0, progress: 6, progressTotal: 13 }],
    ["0/-", true, { progressTotal: 0 }],
])("shows the badges as %j, and fades the total: %s", (text, isTotalFaint, badges) => {
    const { container } = render(<MediaPageHeaderListBadges {...badges} />)
    const total = container.querySelector("[data-media-page-header-progress-total]")
    expect([container.textContent, total?.classList.contains("opacity-60")]).toEqual([text, isTotalFaint])
})
