import { expect, test, vi } from "vitest"
import { startConnected } from "./start-connected"

/** At this width, the top bar replaces the sidebar. */
const HALF_A_SCREEN = { width: 960, height: 900, deviceScaleFactor: 1, mobile: false }

/** Timeout that only a hanging test should reach. */
const WAITING = { timeout: 60_000 }

/**
 * Returns the names of the visible controls in two lists: controls that the title bar covers, and free ones. Both lists
 * are empty if there is no title bar.
 */
const CONTROLS = `(() => {
    const bar = document.querySelector("[data-desktop-title-bar]")
    const names = { covered: [], free: [] }
    if (!bar) return names
    const barEnd = bar.getBoundingClientRect().bottom
    for (const control of document.querySelectorAll("a[href], button, input, [role=slider]")) {
        const { width, top, bottom } = control.getBoundingClientRect()
        const isInView = width > 0 && bottom > 0 && control.checkVisibility() && !control.closest("[inert]")
        if (!isInView || bar.contains(control)) continue
        names[top < barEnd ? "covered" : "free"].push(control.ariaLabel ?? control.textContent)
    }
    return names
})()`

test("on half a Windows screen, the title bar covers no control of a page or of a paused video", async () => {
    const { application, run, playing, click, clickButton, openAnime } = await startConnected({
        environment: { DESKTOP_PLATFORM: "win32" },
    })
    const { id } = await application.mainWindow()
    await application.execute("command", id, "Emulation.setDeviceMetricsOverride", HALF_A_SCREEN)
    /** Retries, because controls may pass under the title bar while they appear. */
    const expectFree = (...names: string[]) =>
        vi.waitFor(async () => {
            expect(await run(CONTROLS)).toEqual({ covered: [], free: expect.arrayContaining(names) })
        }, WAITING)

    for (const path of ["/settings", "/discover", "/manga", "/"]) {
        await application.execute("load", id, `app://-${path}`)
        await expectFree("Open sidebar")
    }
    await click("the sidebar's button", "document.querySelector('[aria-label=\"Open sidebar\"]')")
    await expectFree("My lists", "Close")
    await application.execute("load", id, "app://-/")

    await openAnime()
    await clickButton("Episode 7 / 13")
    await playing("the video")
    await run("document.querySelector('video').pause()")
    await expectFree("Mini-player", "Mute")
})
