import { dirname } from "node:path"
import { RunningApplication, until } from "../running-application"
import { median } from "./figures"
import { PROBE, VIEW } from "./probe"

/** The benchmark is bundled into one file in the build's `tools/` folder, so the build folder is one level up. */
export const buildFolder = dirname(import.meta.dirname)

const LOADS = 5

/** Starts the application with a sample library, and stops it after `work`. */
export async function withApplication(
    environment: Record<string, string>,
    work: (page: MeasuredPage) => Promise<void>,
): Promise<void> {
    const application = await RunningApplication.start({ buildFolder, environment })
    try {
        await work(await MeasuredPage.open(application))
    } finally {
        await application.stop()
    }
}

/** The main window's page, with `PROBE` installed. */
export class MeasuredPage {
    private constructor(
        readonly application: RunningApplication,
        readonly window: number,
    ) {}

    static async open(application: RunningApplication) {
        const { id } = await application.mainWindow()
        const page = new MeasuredPage(application, id)
        await page.command("Emulation.setDeviceMetricsOverride", VIEW)
        await page.command("Page.addScriptToEvaluateOnNewDocument", { source: PROBE })
        return page
    }

    run<Value>(code: string) {
        return this.application.execute("run", this.window, code) as Promise<Value>
    }

    command(method: string, parameters: object = {}) {
        return this.application.execute("command", this.window, method, parameters)
    }

    async press(key: string) {
        await this.command("Input.dispatchKeyEvent", { type: "keyDown", key, ...(key.length === 1 && { text: key }) })
        await this.command("Input.dispatchKeyEvent", { type: "keyUp", key })
    }

    /** Opens a page several times, and returns the median time from navigation until the probe records `name`. */
    async timeLoads(route: string, name: string) {
        const times: number[] = []
        while (times.length < LOADS) times.push(await this.load(route, name))
        return median(times)
    }

    /**
     * Opens a page and returns the time until the probe records `name`. Then gives the page a second to finish its
     * remaining work.
     */
    async load(route: string, name: string) {
        await this.application.execute("load", this.window, `app://-${route}`)
        const time = await this.time(name)
        await this.run("new Promise((resolve) => setTimeout(resolve, 1000))")
        return time
    }

    time(name: string) {
        return until(name, () => this.run<number>(`bench.${name}`))
    }
}

/**
 * Clicks the first element that matches the selector and contains the text, once the element exists and has stopped
 * moving. Also waits for page transitions to end, because only the root element can be clicked during them.
 */
export async function click(page: MeasuredPage, selector: string, text = "") {
    const find = `[...document.querySelectorAll(${JSON.stringify(selector)})].find((each) => each.textContent.includes(${JSON.stringify(text)}))`
    const { x, y } = await until(selector, () =>
        page.run<{ x: number; y: number } | undefined>(`(async () => {
            const getMiddle = () => {
                const box = ${find}?.getBoundingClientRect()
                return box && { x: box.x + box.width / 2, y: box.y + box.height / 2 }
            }
            const before = getMiddle()
            await new Promise((resolve) => setTimeout(resolve, 50))
            const now = getMiddle()
            if (!before || !now || before.x !== now.x || before.y !== now.y) return undefined
            return document.elementFromPoint(now.x, now.y) === document.documentElement ? undefined : now
        })()`),
    )
    for (const type of ["mousePressed", "mouseReleased"]) {
        await page.command("Input.dispatchMouseEvent", { type, x, y, button: "left", clickCount: 1 })
    }
}
