import type { ThemeSettings } from "@/core/records/theme-settings"
import type { Shape } from "./thumbnail"

interface Tweak {
    name: keyof ThemeSettings
    label: string
    help?: string
    /** 36 wide, 24 high. */
    shapes: Shape[]
}

export const TWEAKS: Tweak[] = [
    {
        name: "disableLibraryScreenGenreSelector",
        label: "Remove genre selector",
        shapes: [
            ["faint", 3, 4, 8, 3],
            ["faint", 13, 4, 8, 3],
            ["faint", 23, 4, 8, 3],
            ["accent", 2, 5, 30, 1],
            ...drawCards(11, 10),
        ],
    },
    {
        name: "enableBlurringEffects",
        label: "Enable blurring effects",
        help: "May impact performance on some devices.",
        shapes: [
            ["blurred", 2, 3, 32, 18],
            ["bright", 10, 7, 16, 10],
        ],
    },
    {
        name: "enableMediaPageBlurredBackground",
        label: "Media screen blurred background",
        help: "Can cause performance issues.",
        shapes: [
            ["blurred", 0, 0, 36, 24],
            ["bright", 4, 6, 8, 12],
            ["bright", 15, 9, 14, 2],
            ["plain", 15, 13, 10, 2],
        ],
    },
    {
        name: "showAnimeUnwatchedCount",
        label: "Anime card unwatched count",
        shapes: [...drawCards(4, 16), ["accent", 3, 15, 6, 4], ["accent", 14, 15, 6, 4]],
    },
    {
        name: "showMangaUnreadCount",
        label: "Manga card unread count",
        shapes: [...drawCards(4, 16), ["accent", 5, 5, 6, 4], ["accent", 16, 5, 6, 4]],
    },
    {
        name: "enableMediaCardBlurredBackground",
        label: "Media card glassy background",
        shapes: [
            ["blurred", 10, 2, 16, 20],
            ["bright", 12, 15, 12, 2],
            ["plain", 12, 18, 8, 2],
        ],
    },
    {
        name: "useLegacyEpisodeCard",
        label: "Episode cards: Legacy layout",
        shapes: [
            ["plain", 3, 4, 30, 16],
            ["bright", 6, 13, 14, 2],
            ["bright", 6, 16, 9, 1.5],
        ],
    },
    {
        name: "hideEpisodeCardDescription",
        label: "Episode items: Hide summary",
        shapes: [
            ["plain", 3, 6, 14, 12],
            ["bright", 20, 8, 12, 2],
            ["accent", 20, 13, 8, 1],
        ],
    },
    {
        name: "hideDownloadedEpisodeCardFilename",
        label: "Episode items: Hide filename",
        shapes: [
            ["plain", 3, 6, 14, 12],
            ["bright", 20, 6, 12, 2],
            ["plain", 20, 10, 13, 1.5],
            ["plain", 20, 13, 10, 1.5],
            ["accent", 20, 17, 8, 1],
        ],
    },
    {
        name: "disableCarouselAutoScroll",
        label: "Disable carousel auto-scroll",
        shapes: [
            ["faint", 0, 5, 5, 12],
            ["plain", 7, 4, 22, 14],
            ["faint", 31, 5, 5, 12],
            ["bright", 15, 8, 2, 6],
            ["bright", 19, 8, 2, 6],
        ],
    },
    {
        name: "smallerEpisodeCarouselSize",
        label: "Smaller carousel episode cards",
        shapes: [2, 10.5, 19, 27.5].flatMap((x): Shape[] => [
            ["plain", x, 8, 7, 5],
            ["faint", x, 14.5, 5, 1.5],
        ]),
    },
    {
        name: "expandSidebarOnHover",
        label: "Expand sidebar on hover",
        help: "Causes visual glitches with plugin tray.",
        shapes: [
            ["plain", 0, 0, 15, 24],
            ["accent", 3, 5, 9, 2],
            ["bright", 3, 10, 9, 2],
            ["bright", 3, 15, 9, 2],
            ["faint", 18, 4, 15, 16],
        ],
    },
    {
        name: "disableSidebarTransparency",
        label: "Disable sidebar transparency",
        shapes: [
            ["faint", 9, 0, 27, 12],
            ["bright", 0, 0, 7, 24],
            ["faint", 11, 15, 20, 2],
        ],
    },
    {
        name: "hideTopNavbar",
        label: "Hide top navbar (web interface)",
        help: "Switches to sidebar-only mode.",
        shapes: [
            ["accent", 0, 0, 6, 24],
            ["accent", 9, 1.5, 24, 1],
            ["faint", 9, 5, 24, 16],
        ],
    },
]

function drawCards(y: number, height: number): Shape[] {
    return [2, 13, 24].map((x) => ["plain", x, y, 10, height])
}
