import type { HomeItemOptions, HomeItemType } from "@/core/records/home-item"
import { COUNTRY_OPTIONS, GENRES } from "@/discover/media-filter-options"

export interface HomeItemOptionField {
    label: string
    name: keyof HomeItemOptions
    type: "text" | "select" | "multi-select" | "number"
    /** The choices of a "select" or "multi-select" field. */
    options?: { label: string; value: string }[]
    min?: number
    max?: number
}

export interface HomeItemDefinition {
    name: string
    /**
     * Where the item can appear. "row": among the other items. "header": at the top of the page, if it is the first
     * item.
     */
    kind: ("row" | "header")[]
    description: string
    options?: HomeItemOptionField[]
}

const LAYOUT_FIELD = select("Layout", "layout", { Grid: "grid", Carousel: "carousel" })

const FORMAT_FIELD = select("Format", "format", {
    TV: "TV",
    Movie: "MOVIE",
    OVA: "OVA",
    ONA: "ONA",
    Special: "SPECIAL",
})

export const CAROUSEL_OPTION_FIELDS: HomeItemOptionField[] = [
    { label: "Name", name: "name", type: "text" },
    select("Sorting", "sorting", {
        Popular: "POPULARITY_DESC",
        Trending: "TRENDING_DESC",
        "Romaji Title (A-Z)": "TITLE_ROMAJI_ASC",
        "Romaji Title (Z-A)": "TITLE_ROMAJI_DESC",
        "English title (A-Z)": "TITLE_ENGLISH_ASC",
        "English title (Z-A)": "TITLE_ENGLISH_DESC",
        "Score (0-10)": "SCORE",
        "Score (10-0)": "SCORE_DESC",
    }),
    multiSelect("Status", "status", {
        Releasing: "RELEASING",
        Finished: "FINISHED",
        "Not yet released": "NOT_YET_RELEASED",
    }),
    FORMAT_FIELD,
    multiSelect("Genres", "genres", Object.fromEntries(GENRES.map((genre) => [genre, genre]))),
    select("Season", "season", { Winter: "WINTER", Spring: "SPRING", Summer: "SUMMER", Fall: "FALL" }),
    { label: "Year", name: "year", type: "number", min: 0, max: 2100 },
    { label: "Country of Origin", name: "countryOfOrigin", type: "select", options: COUNTRY_OPTIONS },
]

const MANGA_FORMAT_FIELD = select("Format", "format", { Manga: "MANGA", "One Shot": "ONE_SHOT" })

export const HOME_ITEM_DEFINITIONS: Record<HomeItemType, HomeItemDefinition> = {
    "centered-title": {
        name: "Centered title",
        kind: ["row"],
        description: "Display a centered title text.",
        options: [{ label: "Text", name: "text", type: "text" }],
    },
    "anime-continue-watching": {
        name: "Continue Watching",
        kind: ["row", "header"],
        description: "Display a list of episodes you are currently watching.",
    },
    "anime-continue-watching-header": {
        name: "Continue Watching Header",
        kind: ["header"],
        description: "Display a header with a carousel of anime you are currently watching.",
    },
    "anime-library": {
        name: "Anime Library",
        kind: ["row"],
        description: "Display anime you have downloaded / you are currently watching by status.",
        options: [
            multiSelect("Statuses", "statuses", {
                "Currently Watching": "CURRENT",
                Paused: "PAUSED",
                Planning: "PLANNING",
                Completed: "COMPLETED",
                Dropped: "DROPPED",
            }),
            LAYOUT_FIELD,
        ],
    },
    "my-lists": {
        name: "My Lists",
        kind: ["row"],
        description: "Display media from your lists by status.",
        options: [
            multiSelect("Statuses", "statuses", {
                Current: "CURRENT",
                Repeating: "REPEATING",
                Paused: "PAUSED",
                Planning: "PLANNING",
                Completed: "COMPLETED",
                Dropped: "DROPPED",
            }),
            LAYOUT_FIELD,
            select("Type", "type", { Anime: "anime", Manga: "manga" }),
            { label: "Custom list name (Optional)", name: "customListName", type: "text" },
        ],
    },
    "local-anime-library": {
        name: "Local Anime Library",
        kind: ["row"],
        description: "Display a complete grid of anime you have in your local library.",
        options: [LAYOUT_FIELD],
    },
    "library-upcoming-episodes": {
        name: "Upcoming Library Episodes",
        kind: ["row"],
        description: "Display a carousel of upcoming episodes from anime you have in your library.",
    },
    "aired-recently": {
        name: "Aired Recently (Global)",
        kind: ["row"],
        description: "Display a carousel of anime episodes that aired recently.",
    },
    "missed-sequels": {
        name: "Missed Sequels",
        kind: ["row"],
        description: "Display a carousel of sequels that aren't in your collection.",
    },
    "anime-schedule-calendar": {
        name: "Anime Schedule Calendar",
        kind: ["row"],
        description: "Display a calendar of anime episodes based on their airing schedule.",
        options: [select("Type", "type", { "My lists": "my-lists", Global: "global" })],
    },
    "local-anime-library-stats": {
        name: "Local Anime Library Stats",
        kind: ["row"],
        description: "Display the stats for your local anime library.",
    },
    "discover-header": {
        name: "Discover Header",
        kind: ["header"],
        description: "Display a header with a carousel of anime that are trending.",
    },
    "anime-carousel": {
        name: "Anime Carousel",
        kind: ["row"],
        description: "Display a carousel of anime based on the selected options.",
        options: CAROUSEL_OPTION_FIELDS,
    },
    "manga-carousel": {
        name: "Manga Carousel",
        kind: ["row"],
        description: "Display a carousel of manga based on the selected options.",
        options: CAROUSEL_OPTION_FIELDS.map((field) => (field === FORMAT_FIELD ? MANGA_FORMAT_FIELD : field)),
    },
    "manga-library": {
        name: "Manga Library",
        kind: ["row", "header"],
        description: "Display a list of manga you have in your library by status.",
        options: [
            multiSelect("Statuses", "statuses", { "Currently Reading": "CURRENT", Paused: "PAUSED" }),
            LAYOUT_FIELD,
        ],
    },
}

function select(label: string, name: keyof HomeItemOptions, valuesByLabel: Record<string, string>) {
    const options = Object.entries(valuesByLabel).map(([label, value]) => ({ label, value }))
    return { label, name, type: "select", options } satisfies HomeItemOptionField
}

function multiSelect(...field: Parameters<typeof select>): HomeItemOptionField {
    return { ...select(...field), type: "multi-select" }
}
