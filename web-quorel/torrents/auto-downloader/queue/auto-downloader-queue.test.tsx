import { screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AutoDownloaderItem } from "@/core/records/auto-downloader"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { AutoDownloaderQueue } from "./auto-downloader-queue"

const server = createFakeServer()

const found = (id: number, more: AutoDownloaderItem): AutoDownloaderItem => ({
    id,
    mediaId: 21,
    ruleId: 4,
    torrentName: `Lamp ${id}`,
    magnet: `magnet:${id}`,
    ...more,
})
const undated = found(1, { link: "javascript:alert(1)" })
const delayed = found(2, { isDelayed: true, delayUntil: "soon", updatedAt: "2026-01-02", link: "https://x.example/2" })
const downloaded = found(3, { downloaded: true, updatedAt: "2026-01-03" })

async function showQueue(useDebrid = false) {
    appStore.set(serverStatusAtom, { settings: { autoDownloader: { useDebrid } } })
    await renderOnTestPage(<AutoDownloaderQueue items={[undated, delayed, downloaded]} />)
    const rows = screen.getAllByRole("listitem").slice(1)
    return rows.map((row) => ({ ...within(row), text: row.textContent }))
}

afterEach(() => appStore.set(serverStatusAtom, undefined))

test("lists the most recently updated items first, each with its state and possible actions", async () => {
    const rows = await showQueue()
    expect(rows.map(({ text }) => text)).toEqual([
        "Lamp 3File downloadedNot yet scannedRemove",
        "Lamp 2Delayed for N/A.DownloadRemove",
        "Lamp 1Manual action requiredDownloadRemove",
    ])
    await userEvent.click(rows[1]?.getByRole("button", { name: "Download" }) as HTMLElement)
    await waitFor(() => expect(server.events).toContain("success: Download started"))
    const body = { magnetUrl: "magnet:2", ruleId: 4, queuedItemId: 2 }
    expect(server.events).toContain(`POST /torrent-client/rule-magnet ${JSON.stringify(body)}`)

    await userEvent.click(rows[0]?.getByRole("button", { name: "Remove" }) as HTMLElement)
    await waitFor(() => expect(server.events).toContain('DELETE /auto-downloader/item {"id":3}'))
})

test("opens only links to web pages, and can preview an anime that isn't in the user's lists", async () => {
    const open = vi.spyOn(window, "open").mockReturnValue(null)
    const [, second, third] = await showQueue()
    expect(third?.queryByRole("button", { name: "Lamp 1" })).toBeNull()
    await userEvent.click(second?.getByRole("button", { name: "Lamp 2" }) as HTMLElement)
    expect(open.mock.lastCall?.[0]).toBe("https://x.example/2")
    await userEvent.click(third?.getByRole("button", { name: /^Preview/ }) as HTMLElement)
    expect(appStore.get(mediaPreviewModalAtom)).toEqual({ mediaId: 21, type: "anime" })
})

test('the "Download" link leads to the debrid page if the auto downloader uses a debrid service', async () => {
    const [, second] = await showQueue(true)
    expect(second?.getByRole("link", { name: "Download" }).getAttribute("href")).toBe("/debrid")
})
