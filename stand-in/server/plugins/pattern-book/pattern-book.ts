import { sampleLibrary } from "../../server-state"
import { ClientPage } from "../client-page"
import { assignIds, create } from "../components"
import { describeEpisodes } from "../episode-lists"
import type { SamplePlugin } from "../plugin"
import { fillActionPlaces } from "./actions"
import { pagePins } from "./page-pins"
import { createPanel, NAME } from "./panel"
import { fillWebPlaces } from "./web-places"

const ICON =
    '<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"><path d="M4 5a2 2 0 0 1 2-2h14v18H6a2 2 0 0 1-2-2zM4 17h16M9 7l2 2-2 2M14 11h2"/></svg>'

const LEVELS = ["log", "info", "warn", "error", "debug"]

const PALETTE = [
    { id: "go /schedule", label: "Go to the schedule", heading: "Ways out" },
    { id: "go /extensions", label: "Go to the extensions", heading: "Ways out" },
    { id: "go /webview?id=pattern-book", label: "Open the book", heading: "Ways out" },
    { id: "open modal", label: "Open a window", heading: "Things to open" },
    { id: "open tray", label: "Open the tray", heading: "Things to open" },
    { id: "ask", label: "Ask me something", heading: "Things to open" },
]

/** Uses all component types, all webview slots and all places for buttons and menu items, to test the client. */
export const patternBook: SamplePlugin = {
    id: "pattern-book",
    start(host) {
        const { extension, state } = host
        const send = host.send.bind(host)
        const page = new ClientPage(host)
        const pins = pagePins(page)
        const cards = new Set<string>()
        let drawings = 0

        function log(level: string, message: string, ...values: unknown[]) {
            send("debug:log", { level, message, values, at: new Date().toISOString() })
        }

        function openPage(path: string) {
            const { anime, manga } = state.get(sampleLibrary)
            const title = path === "/entry" ? anime[0] : path === "/manga/entry" ? manga[0] : undefined
            send("screen:navigate-to", { path: title ? `${path}?id=${title.media.id}` : path })
        }

        function renderTray() {
            const cover = state.get(sampleLibrary).anime[0]?.media.coverImage?.large ?? extension.icon ?? ""
            send("tray:updated", { components: createPanel(cover, ++drawings, cards.size) })
            send("tray:badge-updated", { badgeNumber: drawings, badgeIntent: "primary" })
        }

        async function ask() {
            const isAllowed = await host.ask({
                kind: "system",
                action: "borrow your scissors",
                resource: "The good ones",
                details: ["Only for paper.", "They will be back in the drawer before supper."],
                allowLabel: "Lend them",
                denyLabel: "Keep them",
            })
            log("info", "An answer about the scissors", { isAllowed })
            host.toast(
                isAllowed ? "success" : "info",
                isAllowed ? "Thank you. Only for paper." : "A knife will do, too.",
            )
        }

        const openModal = () =>
            send("modal:updated", {
                action: "open",
                title: "A window of the Pattern Book",
                description: "It belongs to the whole client, not to the tray.",
                components: assignIds(
                    create(
                        "stack",
                        { gap: 4 },
                        create("p", { className: "text-sm" }, "Change its title, and what you type here stays."),
                        create("input", { label: "A note", placeholder: "Hem: 4 cm" }),
                        create(
                            "flex",
                            {},
                            create("button", { label: "Change the title", onClick: "rename modal", intent: "white" }),
                            create("button", { label: "Close", onClick: "close modal", intent: "gray-subtle" }),
                        ),
                    ),
                ),
            })

        const handlers: { [name: string]: () => unknown } = {
            ask,
            redraw: renderTray,
            "open modal": openModal,
            "rename modal": () => send("modal:updated", { title: `Renamed at ${new Date().toLocaleTimeString("en")}` }),
            "close modal": () => send("modal:updated", { action: "close" }),
            "pin page": pins.pin,
            "open tray": () => send("tray:open", { extensionId: extension.id }),
            "clear log": () => send("debug:clear", {}),
            "go to schedule": () => openPage("/schedule"),
            ...Object.fromEntries(
                LEVELS.map((level) => [
                    `log ${level}`,
                    () => log(level, `A line of the level "${level}"`, { stitches: 12 }),
                ]),
            ),
        }

        for (const level of LEVELS)
            log(level, `The book is open: ${level}`, { pages: 30, places: ["trays", "windows"] })

        return {
            ...page.handlers,
            "dom:ready"() {
                page.observe("[data-media-entry-card-container]", (seen) => {
                    for (const { id } of seen) cards.add(id)
                })
                pins.pinAgain()
            },
            ...fillActionPlaces(host),
            ...fillWebPlaces(host, openPage),
            "action:clicked"({ actionId, event }) {
                // Online episodes have a `title` instead of a `displayTitle`.
                const episode: { displayTitle?: string | null; title?: string | null } = event.episode ?? {}
                const title =
                    event.media?.title?.userPreferred ?? episode.displayTitle ?? episode.title ?? "the library"
                log("info", `Picked ${actionId}`, event)
                host.toast("info", `"${actionId}" for ${title}`)
            },
            "webview:sidebar-mounted": () => send("webview:sidebar", { label: extension.name, icon: ICON }),
            "tray:list-icons": () => host.showTray({ withContent: true, width: "30rem" }),
            "tray:render": renderTray,
            "handler:triggered"({ handlerName, event }) {
                log("debug", `Handler "${handlerName}"`, event)
                handlers[handlerName]?.()
            },
            "form:submitted"({ data }) {
                log("log", "An order", data)
                host.toast("success", `Ordered for ${data.customer || "nobody in particular"}`)
                send("form:reset", { formName: "order" })
                send("field-ref:set-value", { fieldRef: NAME.__ID, value: String(data.customer ?? "") })
            },
            "command-palette:list": () =>
                send("command-palette:info", { keyboardShortcut: "alt+shift+p", placeholder: "What shall it be?" }),
            "command-palette:render": () =>
                send("command-palette:updated", {
                    placeholder: "What shall it be?",
                    items: PALETTE.map((item) => ({ ...item, value: item.label, filterType: "includes" })),
                }),
            "command-palette:item-selected"({ itemId }) {
                send("command-palette:close", {})
                const wish = String(itemId)
                if (wish.startsWith("go ")) openPage(wish.slice(3))
                else handlers[wish]?.()
            },
            "anime:entry-episode-tabs:render": () =>
                send("anime:entry-episode-tabs:updated", { tabs: [{ name: "Patterns", icon: ICON }] }),
            "anime:entry-episode-tab:open": ({ mediaId }) =>
                send("anime:entry-episode-tab:episode-collection", {
                    episodeCollection: { episodes: describeEpisodes(state, mediaId) },
                }),
            "anime:entry-episode-tab:select-episode": ({ episodeNumber }) =>
                host.toast("info", `Episode ${episodeNumber} would make a fine pair of curtains`),
        }
    },
}
