import { ClientPage } from "./client-page"
import type { SamplePlugin } from "./plugin"

const SUNSET = 19
const SUNRISE = 6

const DIMMER = "position: fixed; inset: 0; background: rgb(20 8 0 / 0.35); pointer-events: none; z-index: 140"
/** Hides numbers such as scores and progress. The client gives many of them the class `tabular-nums`. */
const WITHOUT_NUMBERS = `
    .tabular-nums,
    [data-media-entry-card-body-score-badge-container],
    [data-media-entry-card-body-progress-badge-container] { visibility: hidden !important }`

const isDark = () => new Date().getHours() >= SUNSET || new Date().getHours() < SUNRISE

export const quietEvening: SamplePlugin = {
    id: "quiet-evening",
    start(host) {
        const page = new ClientPage(host)
        let isQuiet = isDark()
        let layers: string[] = []

        async function add(tagName: string, content: { cssText?: string; text?: string }) {
            const [body] = await page.query("body")
            const element = await page.create(tagName)
            if (!body || !element) return
            if (content.text) await page.change(element.id, "setText", content)
            if (content.cssText) await page.change(element.id, "setCssText", content)
            await page.change(body.id, "appendChild", { childId: element.id })
            layers.push(element.id)
        }

        async function draw() {
            const old = layers
            layers = []
            if (isQuiet) await Promise.all([add("div", { cssText: DIMMER }), add("style", { text: WITHOUT_NUMBERS })])
            for (const id of old) page.change(id, "remove")
        }

        function set(quiet: boolean) {
            if (quiet === isQuiet) return
            isQuiet = quiet
            draw()
        }

        let wasDark = isDark()
        host.every(60_000, () => {
            // The user's choice applies until the next sunset or sunrise.
            if (wasDark !== isDark()) set(isDark())
            wasDark = isDark()
        })

        return {
            ...page.handlers,
            "dom:ready"() {
                layers = []
                draw()
            },
            "tray:list-icons": () => host.showTray({ extensionName: "Quiet Evening: on or off" }),
            "tray:clicked"() {
                set(!isQuiet)
                host.toast("info", isQuiet ? "Hush. The evening has begun." : "Lights on again.")
            },
        }
    },
}
