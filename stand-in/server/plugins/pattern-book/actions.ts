import type { PluginActionItem } from "@/core/records/plugin-action"
import type { Sent } from "@/core/socket/plugin-event-payloads"
import type { PluginHandlers } from "../plugin"
import type { PluginHost } from "../plugin-host"

const BUTTON_PLACES = ["anime-page-buttons", "manga-page-buttons"] as const

const MENU_PLACES = {
    "anime-page-dropdown-items": [{ id: "measure", label: "Measure this anime" }],
    "manga-page-dropdown-items": [{ id: "measure", label: "Measure this manga" }],
    "anime-library-dropdown-items": [
        { id: "measure", label: "Measure the library" },
        { id: "paint", label: "Painted in a colour of its own", style: { color: "#dea84d" } },
        { id: "shut", label: "Closed on Mondays", disabled: true },
    ],
    "manga-library-dropdown-items": [{ id: "measure", label: "Measure the shelves" }],
    "media-card-context-menu-items": [
        { id: "anime", label: "Only on anime", for: "anime" },
        { id: "manga", label: "Only on manga", for: "manga" },
        { id: "both", label: "On every card", for: "both" },
    ],
    "episode-card-context-menu-items": [
        { id: "any-list", label: "On every episode" },
        { id: "library", label: "Only in the library", type: "library" },
    ],
    "episode-grid-item-menu-items": [
        "library",
        "undownloaded",
        "torrentstream",
        "debridstream",
        "onlinestream",
        "medialinks",
        "episodeTab:pattern-book",
        "episodeTab:watch-diary",
    ].map((type) => ({ id: type, label: "Mark with a pin", type })),
} satisfies { [place: string]: Sent<PluginActionItem>[] }

const BUTTONS: Sent<PluginActionItem>[] = [
    { id: "measure", label: "Measure", tooltipText: "How long is it, end to end?" },
    { id: "cut", label: "Cut out", intent: "primary-subtle" },
    { id: "sew", label: "Sewing", loading: true },
    { id: "iron", label: "Iron", disabled: true, tooltipText: "The iron is still cold" },
]

/** Returns event handlers that add buttons and menu items wherever plugins can add them. */
export function fillActionPlaces(host: PluginHost): PluginHandlers {
    const buttons = BUTTON_PLACES.map((place) => [
        `action:${place}:render`,
        () => host.send(`action:${place}:updated`, { buttons: BUTTONS }),
    ])
    const menus = (Object.keys(MENU_PLACES) as (keyof typeof MENU_PLACES)[]).map((place) => [
        `action:${place}:render`,
        () => host.send(`action:${place}:updated`, { items: MENU_PLACES[place] }),
    ])
    return Object.fromEntries([...buttons, ...menus])
}
