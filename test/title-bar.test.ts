import { expect, test } from "vitest"
import { until } from "../tools/running-application"
import { startConnected } from "./start-connected"

/** The top bar takes the sidebar's place. */
const HALF_A_SCREEN = { width: 960, height: 900, deviceScaleFactor: 1, mobile: false }

/** The names of the controls in view, those under the title bar apart. */
const CONTROLS = `(() => {
    const bar = document.querySelector("[data-desktop-title-bar]")
    const barEnd = bar?.getBoundingClientRect().bottom
    const names = { covered: [], free: [] }
    for (const control of document.querySelectorAll("a[href], button, input, [role=slider]")) {
        const { width, top, bottom } = control.getBoundingClientRect()
        const isInView = width > 0 && bottom > 0 && control.checkVisibility() && !control.closest("[inert]")
        if (!isInView || bar?.contains(control)) continue
        names[top < barEnd ? "covered" : "free"].push(control.ariaLabel ?? control.textContent)
    }
    return names
})()`

test("on half a Windows screen, the title bar lies over no control of a page or of a paused film", async () => {
    const { application, run, playing, click, clickButton, openAnime } = await startConnected({
        environment: { DESKTOP_PLATFORM: "win32" },
    })
    const { id } = await application.mainWindow()
    await application.order("command", id, "Emulation.setDeviceMetricsOverride", HALF_A_SCREEN)
    const expectFree = async (...names: string[]) => {
        const { covered } = await until(names.join(" and "), async () => {
            const controls = await run<Record<"covered" | "free", string[]>>(CONTROLS)
            const known = [...controls.covered, ...controls.free]
            return names.every((name) => known.includes(name)) && controls
        })
        expect(covered).toEqual([])
    }

    for (const path of ["/settings", "/discover", "/manga", "/"]) {
        await application.order("load", id, `app://-${path}`)
        await expectFree("Open sidebar")
    }
    await click("the sidebar's button", "document.querySelector('[aria-label=\"Open sidebar\"]')")
    await expectFree("My lists", "Close")
    await application.order("load", id, "app://-/")

    await openAnime()
    await clickButton("Episode 7 / 13")
    await playing("the film")
    await run("document.querySelector('video').pause()")
    await expectFree("Mini-player", "Mute")
})
