import { until } from "../running-application"
import { median, print } from "./figures"
import { click, type MeasuredPage, withApplication } from "./measured-page"

const LOADS = 5
/** A plugin whose tray panel contains components of all types. */
const PLUGIN = "pattern-book"
const ICON = `[data-plugin-tray-icon-trigger="${PLUGIN}"] button`
const PANEL = `[data-plugin-tray-popover-content="${PLUGIN}"]`

/** Measures the time from a click until the plugin's components are rendered. */
const WATCH = `addEventListener("click", () => {
    const clicked = performance.now()
    const look = () => {
        if (!document.querySelector('${PANEL} form')) requestAnimationFrame(look)
        else requestAnimationFrame(() => (bench.tree = performance.now() - clicked))
    }
    requestAnimationFrame(look)
}, { capture: true, once: true })`

export async function measureTray() {
    await withApplication({}, async (page) => {
        const { application } = page
        await application.server("POST", "/api/v1/extensions/external/disabled", { id: PLUGIN, disabled: false })
        await application.server("POST", "/api/v1/extensions/plugin-settings/pinned-trays", {
            pinnedTrayPluginIds: [PLUGIN],
        })
        const times: number[] = []
        while (times.length < LOADS) {
            await page.load("/settings", "heading")
            // Wait for the last element that appears above the tray icon, because the icon doesn't move after that.
            await until("the tray", () => isThere(page, "[aria-label=Debug]"))
            // Don't measure the first opening, because it also loads the panel's code.
            await timeOpening(page)
            await click(page, ICON)
            await until("the panel to close", async () => !(await isThere(page, PANEL)))
            times.push(await timeOpening(page))
        }
        print("tray-open", median(times), "ms")
    })
}

function isThere(page: MeasuredPage, selector: string) {
    return page.run<boolean>(`!!document.querySelector('${selector}')`)
}

async function timeOpening(page: MeasuredPage) {
    await page.run(`bench.tree = undefined; ${WATCH}`)
    await click(page, ICON)
    return page.time("tree")
}
