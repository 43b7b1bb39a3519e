import type { PluginWebviewOptions } from "@/core/records/plugin-webview"
import type { Sent } from "@/core/socket/plugin-event-payloads"
import type { PluginHandlers } from "../plugin"
import type { PluginHost } from "../plugin-host"
import { writePage } from "../web-page"

/**
 * Webview slots, each with the path of a screen that contains it. The path is empty for the list entry editor, because
 * it isn't a screen.
 */
const PLACES: { [slot: string]: { name: string; path: string } } = {
    "after-home-screen-toolbar": { name: "Home, below the toolbar", path: "/" },
    "home-screen-bottom": { name: "Home, at the end", path: "/" },
    "after-media-entry-details": { name: "A title's page, below the details", path: "/entry" },
    "before-anime-entry-episode-list": { name: "An anime's page, above the episodes", path: "/entry" },
    "after-anime-entry-episode-list": { name: "An anime's page, below the episodes", path: "/entry" },
    "anime-screen-bottom": { name: "An anime's page, at the end", path: "/entry" },
    "after-manga-entry-chapter-list": { name: "A manga's page, below the chapters", path: "/manga/entry" },
    "manga-entry-screen-bottom": { name: "A manga's page, at the end", path: "/manga/entry" },
    "manga-screen-bottom": { name: "Manga, at the end", path: "/manga" },
    "after-discover-screen-header": { name: "Discover, below the header", path: "/discover" },
    "schedule-screen-top": { name: "Schedule, at the top", path: "/schedule" },
    "schedule-screen-bottom": { name: "Schedule, at the end", path: "/schedule" },
    "after-media-entry-form": { name: "The editor of a list entry", path: "" },
}

const COUNT_SCRIPT = `
const count = document.querySelector("output")
webview.on("pins", (pins) => { count.textContent = pins === 1 ? "1 pin" : pins + " pins" })
document.querySelector("[data-pin]").onclick = () => webview.send("pin")
`

const writeStrip = (name: string, slot: string) =>
    writePage({
        style: `
            body { padding: 4px 0 }
            section { display: flex; align-items: center; gap: 14px; padding: 12px 14px; border: 1px dashed rgb(255 255 255 / 0.18); border-radius: 14px }
            i { flex: none; width: 34px; height: 34px; border-radius: 9px; opacity: 0.85;
                background: repeating-linear-gradient(45deg, #a08cec 0 4px, transparent 4px 9px), #2c2454 }
            div { min-width: 0; flex: 1 } small { display: block; overflow-wrap: anywhere }
            output { color: var(--muted); font-variant-numeric: tabular-nums; white-space: nowrap }`,
        body: `<section><i></i><div><h2>${name}</h2><small>${slot}</small></div><output></output><button data-pin>Pin</button></section>`,
        script: COUNT_SCRIPT,
    })

const WINDOW = writePage({
    style: `
        body { padding: 40px 18px 18px; width: 260px } h2 { margin-bottom: 4px }
        input { width: 100%; margin-top: 12px; padding: 8px 10px; font: inherit; color: inherit;
            border: 1px solid var(--line); border-radius: 10px; background: transparent }
        footer { display: flex; justify-content: space-between; align-items: center; margin-top: 12px }`,
    body: `<h2>Pincushion</h2><p>Take me by the upper edge and put me where I'm not in the way.</p>
        <input aria-label="A note" placeholder="Hem: 4 cm">
        <footer><output></output><button data-pin>Pin</button></footer>`,
    script: COUNT_SCRIPT,
})

const PAGE = writePage({
    style: `
        body { padding: 32px 16px 48px; max-width: 880px; margin: auto }
        h1 + p { margin: 6px 0 24px; max-width: 60ch }
        header { display: flex; gap: 12px; align-items: center; margin-bottom: 24px }
        ol { list-style: none; padding: 0; border: 1px solid var(--line); border-radius: 14px }
        li { display: flex; align-items: center; gap: 12px; padding: 12px 16px }
        li + li { border-top: 1px solid var(--line) }
        li div { flex: 1; min-width: 0 } li small { display: block; overflow-wrap: anywhere }`,
    body: `<h1>Pattern Book</h1>
        <p>Every place that a plugin can fill with a page of its own. A pin that you put into one of them shows in all.</p>
        <header><button data-pin>Pin</button><output></output></header>
        <ol>${Object.entries(PLACES)
            .map(
                ([slot, { name, path }]) => `<li><div><h2>${name}</h2><small>${slot}</small></div>
                    ${path.length > 1 ? `<button data-path="${path}">Go there</button>` : ""}</li>`,
            )
            .join("")}</ol>`,
    script: `${COUNT_SCRIPT}
        for (const button of document.querySelectorAll("[data-path]"))
            button.onclick = () => webview.send("open", { path: button.dataset.path })`,
})

const IN_PLACE: Sent<PluginWebviewOptions> = { fullWidth: true, autoHeight: true }

function documentFor(slot: string): { content: string; options: Sent<PluginWebviewOptions> } | undefined {
    if (slot === "screen") return { content: PAGE, options: IN_PLACE }
    if (slot === "fixed") {
        const options = {
            width: "260px",
            height: "232px",
            window: { draggable: true, defaultPosition: "bottom-right" },
        }
        return { content: WINDOW, options: options as Sent<PluginWebviewOptions> }
    }
    const place = PLACES[slot]
    return place && { content: writeStrip(place.name, slot), options: IN_PLACE }
}

/**
 * Returns event handlers that fill every webview slot. The webviews all show the same count, which the plugin stores.
 */
export function fillWebPlaces(host: PluginHost, openPage: (path: string) => void): PluginHandlers {
    const shown = new Set<string>()
    let pins = 0

    const showPins = (slot: string) =>
        host.send("webview:sync-state", { webviewId: `${host.extension.id}-${slot}`, key: "pins", value: pins })

    return {
        "webview:mounted"({ slot }) {
            const page = documentFor(slot)
            if (page) host.send("webview:iframe", { slot, ...page })
        },
        "webview:loaded"({ slot }) {
            shown.add(slot)
            showPins(slot)
        },
        "webview:unmounted": ({ slot }) => shown.delete(slot),
        "webview:post-message"({ eventName, event }) {
            if (eventName === "open") return openPage((event as { path: string }).path)
            pins++
            for (const slot of shown) showPins(slot)
        },
    }
}
