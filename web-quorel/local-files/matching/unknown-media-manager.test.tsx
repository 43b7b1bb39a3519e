import { fireEvent, screen, waitFor } from "@testing-library/react"
import { Provider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { unknownMediaManagerOpenAtom } from "./manager-state"
import { UnknownMediaManager } from "./unknown-media-manager"

const server = createFakeServer()
const SOURCES = "GET /extensions/list/custom-source"

beforeEach(() => appStore.set(unknownMediaManagerOpenAtom, true))

function renderManager(ids: number[], onActionComplete?: () => void) {
    const groups = ids.map((mediaId) => ({ mediaId, localFiles: [{ path: `/anime/${mediaId}.mkv` }] }))
    return renderOnTestPage(
        <Provider store={appStore}>
            <UnknownMediaManager unknownGroups={groups} onActionComplete={onActionComplete} />
        </Provider>,
    )
}

const click = (name: string) => fireEvent.click(screen.getAllByRole("button", { name })[0] as HTMLElement)
const isOpen = () => appStore.get(unknownMediaManagerOpenAtom)

test.each([
    [[1], [], "Tovarin matched 1 group to a series that is absent from your AniList collection.", "Add to AniList"],
    [[1, 2], [{}], "Tovarin matched 2 groups to series that are absent from your collection.", "Add to collection"],
])("names the collection that lacks anime %j if the custom sources are %j", async (ids, sources, sentence, button) => {
    server.replies[SOURCES] = sources
    await renderManager(ids)
    await screen.findByText(sentence, { exact: false })
    expect(screen.getAllByRole("button", { name: button })).toHaveLength(ids.length)
})

test("adds all media in one request, and can't be closed until the request has finished", async () => {
    server.replies[SOURCES] = []
    const onActionComplete = vi.fn()
    await renderManager([7, 21], onActionComplete)
    click("Add all to AniList")
    await waitFor(() =>
        expect(screen.getAllByRole("button", { name: "Add to AniList" })[0]).toHaveProperty("disabled", true),
    )
    click("Close")
    expect(isOpen()).toBe(true)
    await waitFor(() => expect(onActionComplete).toHaveBeenCalledOnce())
    expect(server.events).toContain('POST /library/unknown-media {"mediaIds":[7,21]}')
    click("Close")
    expect(isOpen()).toBe(false)
})

test("unmatches the files of an anime", async () => {
    server.replies[SOURCES] = []
    const onActionComplete = vi.fn()
    await renderManager([7, 21], onActionComplete)
    click("Unmatch")
    await waitFor(() => expect(onActionComplete).toHaveBeenCalledOnce())
    expect(server.events.slice(-2)).toEqual([
        'PATCH /library/anime-entry/bulk-action {"mediaId":7,"action":"unmatch"}',
        "success: Media unmatched",
    ])
})
