/*
 * Checks when the page embeds the web interface and what its link points to. A stubbed
 * `desktopBridge` leaves each permission request open until the test settles it, so responses can
 * arrive in any order.
 */
import { act, screen } from "@testing-library/react"
import { Provider } from "jotai"
import { afterEach, expect, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { QbittorrentPage } from "./qbittorrent-page"

afterEach(() => void vi.unstubAllGlobals())

const setPort = (qbittorrentPort: number) =>
    appStore.set(serverStatusAtom, { settings: { torrent: { qbittorrentHost: "127.0.0.1", qbittorrentPort } } })

const renderPage = () =>
    renderOnTestPage(
        <Provider store={appStore}>
            <QbittorrentPage />
        </Provider>,
    )
/**
 * Undefined means that there is no webview at all, whereas one without a `src` would give null.
 */
const source = () => document.querySelector("webview")?.getAttribute("src")
const link = () => screen.getByRole("link", { name: "Open in browser" }).getAttribute("href")

test("embeds a URL only after the main process has responded to the request to allow it", async () => {
    const answers = new Map<string, (answer: Promise<boolean>) => void>()
    const allowWebviewOrigin = (address: string) =>
        new Promise<boolean>((resolve) => {
            answers.set(address, resolve)
        })
    // The asynchronous `act` waits until the hook has handled the answer and the page has rendered
    // again.
    const settle = (port: number, answer: Promise<boolean>) =>
        act(async () => answers.get(`http://127.0.0.1:${port}`)?.(answer))
    vi.stubGlobal("desktopBridge", { localServer: { allowWebviewOrigin } })
    setPort(8081)
    await renderPage()
    expect(source()).toBeUndefined()
    await settle(8081, Promise.resolve(true))
    expect(source()).toBe("http://127.0.0.1:8081")

    await act(async () => setPort(8082))
    await act(async () => setPort(8083))
    // The link follows the new port at once, while the webview keeps the last URL that was
    // settled.
    expect([source(), link()]).toEqual(["http://127.0.0.1:8081", "http://127.0.0.1:8083"])
    await settle(8083, Promise.reject(new Error("no answer")))
    // This answer belongs to a port that has since been replaced, so it must not override 8083,
    // for which even the rejection counts as a response.
    await settle(8082, Promise.resolve(true))
    expect(source()).toBe("http://127.0.0.1:8083")
})

test("in a browser, shows only the link", async () => {
    setPort(8081)
    await renderPage()
    expect([source(), link()]).toEqual([undefined, "http://127.0.0.1:8081"])
})
