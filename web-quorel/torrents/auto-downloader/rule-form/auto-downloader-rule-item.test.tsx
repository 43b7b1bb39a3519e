import { screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { AutoDownloaderRuleItem } from "./auto-downloader-rule-item"

createFakeServer()
const user = userEvent.setup()

afterEach(() => appStore.set(mediaPreviewModalAtom, undefined))

const userMedia = [
    { id: 1, status: "RELEASING", title: { userPreferred: "Lamp" } } as const,
    { id: 2, status: "FINISHED" } as const,
]
const extensions = ["tide", "wire", "moss"].map((id) => ({ id, name: id.toUpperCase() }))
const profiles = [
    { dbId: 1, name: "Sharp" },
    { dbId: 2, name: "Small", global: true, providers: ["moss"] },
    { dbId: 3, name: "Old" },
]

function draw(rule: AutoDownloaderRule, shownProfiles = profiles) {
    const onEdit = vi.fn()
    renderWithServerEvents(
        <AutoDownloaderRuleItem
            rule={rule}
            userMedia={userMedia}
            profiles={shownProfiles}
            extensions={extensions}
            onEdit={onEdit}
        />,
    )
    return onEdit
}

test.each([
    {
        rule: { mediaId: 1, enabled: true, episodeType: "recent", profileId: 1, providers: ["wire"] },
        state: "Enabled",
        facts: ["WIRE, MOSS", "Recent releases", "Sharp, Small"],
    },
    {
        rule: { mediaId: 2, episodeType: "selected", releaseGroups: ["A", "B"], resolutions: ["1080p"] },
        shownProfiles: [],
        state: "Disabled",
        facts: ["A, B", "1080p", "Select episodes", "No longer airing"],
    },
    {
        rule: { mediaId: 3, enabled: true, episodeType: "other" },
        state: "Without an anime",
        facts: ["MOSS", "Small", "This anime is not in your library"],
    },
])("shows the rule's settings: $facts", ({ rule, shownProfiles, state, facts }) => {
    draw(rule, shownProfiles)
    screen.getByRole("img", { name: state })
    const [, ...items] = screen.getAllByRole("listitem").map((item) => item.textContent)
    expect(items).toEqual(facts)
})

test("a click on the cover shows the anime, and a click anywhere else opens the editor", async () => {
    const onEdit = draw({ dbId: 4, mediaId: 1, comparisonTitle: "Ranpu" })
    await user.click(screen.getByRole("button", { name: "Preview Lamp" }))
    expect(appStore.get(mediaPreviewModalAtom)).toEqual({ mediaId: 1, type: "anime" })
    expect(onEdit).not.toHaveBeenCalled()

    await user.click(screen.getByText("Rule for"))
    await user.click(screen.getByRole("button", { name: "Edit the rule for Ranpu" }))
    expect(onEdit).toHaveBeenCalledTimes(2)
})
