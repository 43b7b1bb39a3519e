/*
 * Describes, for each tweak, a picture of what the switch changes, as rectangles for Thumbnail.
 * Rows of equal shapes come from drawRow, and other shapes are written out. Order matters within a
 * list: later shapes are painted over earlier ones, which is how the count badges end up on top of
 * the cards.
 */
import type { Shape, Tone } from "./thumbnail"
import type { TWEAKS } from "./tweaks"

// Shapes within an area of 36 by 24 px.

const PAGE_WITH_CARDS = drawRow("plain", [2, 13, 24], 4, 10, 16)
/**
 * Shared by the two episode card tweaks, whose text lines start to the right of it, at 20.
 */
const EPISODE_PICTURE: Shape = ["plain", 3, 6, 14, 12]

/**
 * TweaksCard looks up a tweak's shapes by name without a fallback, so a new name in TWEAKS needs
 * an entry here.
 */
export const TWEAK_SHAPES: Record<(typeof TWEAKS)[number]["name"], Shape[]> = {
    disableLibraryScreenGenreSelector: [
        ...drawRow("faint", [3, 13, 23], 4, 8, 3),
        ["accent", 2, 5, 30, 1],
        ...drawRow("plain", [2, 13, 24], 11, 10, 10),
    ],
    enableBlurringEffects: [
        ["blurred", 2, 3, 32, 18],
        ["bright", 10, 7, 16, 10],
    ],
    enableMediaPageBlurredBackground: [
        ["blurred", 0, 0, 36, 24],
        ["bright", 4, 6, 8, 12],
        ["bright", 15, 9, 14, 2],
        ["plain", 15, 13, 10, 2],
    ],
    showAnimeUnwatchedCount: [...PAGE_WITH_CARDS, ...drawRow("accent", [3, 14], 15, 6, 4)],
    showMangaUnreadCount: [...PAGE_WITH_CARDS, ...drawRow("accent", [5, 16], 5, 6, 4)],
    enableMediaCardBlurredBackground: [
        ["blurred", 10, 2, 16, 20],
        ["bright", 12, 15, 12, 2],
        ["plain", 12, 18, 8, 2],
    ],
    useLegacyEpisodeCard: [
        ["plain", 3, 4, 30, 16],
        ["bright", 6, 13, 14, 2],
        ["bright", 6, 16, 9, 1.5],
    ],
    hideEpisodeCardDescription: [EPISODE_PICTURE, ["bright", 20, 8, 12, 2], ["accent", 20, 13, 8, 1]],
    hideDownloadedEpisodeCardFilename: [
        EPISODE_PICTURE,
        ["bright", 20, 6, 12, 2],
        ["plain", 20, 10, 13, 1.5],
        ["plain", 20, 13, 10, 1.5],
        ["accent", 20, 17, 8, 1],
    ],
    disableCarouselAutoScroll: [
        ["plain", 7, 4, 22, 14],
        ...drawRow("faint", [0, 31], 5, 5, 12),
        ...drawRow("bright", [15, 19], 8, 2, 6),
    ],
    smallerEpisodeCarouselSize: [
        ...drawRow("plain", [2, 10.5, 19, 27.5], 8, 7, 5),
        ...drawRow("faint", [2, 10.5, 19, 27.5], 14.5, 5, 1.5),
    ],
    expandSidebarOnHover: [
        ["plain", 0, 0, 15, 24],
        ["accent", 3, 5, 9, 2],
        ["bright", 3, 10, 9, 2],
        ["bright", 3, 15, 9, 2],
        ["faint", 18, 4, 15, 16],
    ],
    disableSidebarTransparency: [
        ["faint", 9, 0, 27, 12],
        ["bright", 0, 0, 7, 24],
        ["faint", 11, 15, 20, 2],
    ],
    hideTopNavbar: [
        ["accent", 0, 0, 6, 24],
        ["accent", 9, 1.5, 24, 1],
        ["faint", 9, 5, 24, 16],
    ],
}

/**
 * Repeats one shape at several x positions: places 2, 13 and 24 with a width of 10 give three
 * cards 1 px apart, the last ending at 34 of 36. It must remain a function declaration, because
 * the constants above call it while the module loads, before this point is reached.
 */
function drawRow(tone: Tone, places: number[], y: number, width: number, height: number): Shape[] {
    return places.map((x) => [tone, x, y, width, height])
}
