import { findAnime } from "../../operations/anime"
import { sampleLibrary } from "../../server-state"
import { assignIds, create } from "../components"
import { describeEpisodes } from "../episode-lists"
import type { SamplePlugin } from "../plugin"
import { createWorkLink, createWorkRow } from "../work-row"
import { writeDiaryPage } from "./diary-page"
import { type Evening, eveningOf, lastEvenings, nameDay } from "./evenings"

const ICON =
    '<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"><path d="M5 4.5A1.5 1.5 0 0 1 6.5 3H19v18H6.5A1.5 1.5 0 0 1 5 19.5zM9 3v18M12.5 8H16M12.5 12H16"/></svg>'

const NOTE = { __ID: "note", current: "" }

export const watchDiary: SamplePlugin = {
    id: "watch-diary",
    start(host) {
        const readEvenings = (count: number) => lastEvenings(host.state.get(sampleLibrary), count)
        /** The user's notes, by day. */
        const notes = new Map<string, string>()
        let note = ""

        function renderPanel() {
            const today = new Date()
            const written = notes.get(today.toDateString())
            host.send("tray:updated", {
                components: assignIds(
                    create(
                        "stack",
                        { gap: 5, style: { minWidth: 0, maxWidth: "40rem", margin: "0 auto", padding: "8px 0 16px" } },
                        create("p", { className: "text-lg font-semibold" }, nameDay(today)),
                        written
                            ? create("p", { className: "text-sm" }, written)
                            : create(
                                  "flex",
                                  { className: "items-end" },
                                  create(
                                      "div",
                                      { style: { flex: 1 } },
                                      create("input", {
                                          label: "How was it?",
                                          placeholder: "One line",
                                          fieldRef: NOTE,
                                      }),
                                  ),
                                  create("button", {
                                      label: "Write it down",
                                      onClick: "write",
                                      intent: "white",
                                      size: "md",
                                  }),
                              ),
                        ...readEvenings(6).map((evening) => createWorkLink(evening.anime, tell(evening))),
                        create("button", { label: "Open the diary", onClick: "open diary", intent: "gray-subtle" }),
                    ),
                ),
            })
        }

        function openDiary() {
            host.send("screen:navigate-to", { path: `/webview?id=${host.extension.id}` })
            host.send("tray:close", { extensionId: host.extension.id })
        }

        function showEvening(evening: Evening) {
            const { anime, episode, date, weather } = evening
            host.send("modal:updated", {
                action: "open",
                title: nameDay(date),
                description: `Episode ${episode} of ${anime.media.title.userPreferred}`,
                components: assignIds(
                    create("p", { className: "text-sm" }, weather.remark, " ", notes.get(date.toDateString()) ?? ""),
                ),
            })
        }

        return {
            "tray:list-icons": () => host.showTray({ withContent: true, isDrawer: true, width: "100vw" }),
            "tray:render": renderPanel,
            "field-ref:send-value"({ fieldRef, value }) {
                if (fieldRef === NOTE.__ID) note = String(value)
            },
            "handler:triggered"({ handlerName }) {
                if (handlerName === "open diary") return openDiary()
                if (handlerName === "write" && note) {
                    notes.set(new Date().toDateString(), note)
                    return renderPanel()
                }
                const [, id] = /^open (\d+)$/.exec(handlerName) ?? []
                if (!id) return
                host.open(findAnime(host.state, id))
                host.send("tray:close", { extensionId: host.extension.id })
            },

            "webview:sidebar-mounted": () => host.send("webview:sidebar", { label: "Watch Diary", icon: ICON }),
            "webview:mounted"({ slot }) {
                if (slot !== "screen") return
                const content = writeDiaryPage(readEvenings(40), host.setting("town"))
                host.send("webview:iframe", { slot, content, options: { fullWidth: true, autoHeight: true } })
            },
            "webview:post-message": ({ event }) => host.open(findAnime(host.state, (event as { id: number }).id)),

            "command-palette:list": () =>
                host.send("command-palette:info", { keyboardShortcut: "alt+shift+d", placeholder: "Find an evening" }),
            "command-palette:render": () =>
                host.send("command-palette:updated", {
                    placeholder: "Find an evening",
                    items: readEvenings(60).map((evening) => ({
                        id: String(evening.anime.media.id),
                        value: `${evening.anime.media.title.userPreferred} ${tell(evening)}`,
                        components: assignIds(createWorkRow(evening.anime, tell(evening))),
                        heading: evening.date.toLocaleDateString("en", { month: "long", year: "numeric" }),
                        filterType: "includes",
                    })),
                }),
            "command-palette:item-selected"({ itemId }) {
                host.send("command-palette:close", {})
                host.open(findAnime(host.state, itemId))
            },

            "anime:entry-episode-tabs:render"({ mediaId }) {
                const hasPages = Boolean(findAnime(host.state, mediaId).listEntry?.progress)
                host.send("anime:entry-episode-tabs:updated", { tabs: hasPages ? [{ name: "Diary", icon: ICON }] : [] })
            },
            "anime:entry-episode-tab:open"({ mediaId }) {
                const progress = findAnime(host.state, mediaId).listEntry?.progress
                const episodes = describeEpisodes(host.state, mediaId, progress)
                host.send("anime:entry-episode-tab:episode-collection", { episodeCollection: { episodes } })
            },
            "anime:entry-episode-tab:select-episode": ({ mediaId, episodeNumber }) =>
                showEvening(eveningOf(findAnime(host.state, mediaId), Number(episodeNumber))),
        }
    },
}

const tell = ({ episode, date, weather }: Evening) => `Episode ${episode}, ${nameDay(date)}. ${weather.name}.`
