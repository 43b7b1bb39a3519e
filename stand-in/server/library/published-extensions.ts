import type {
    Extension,
    ExtensionCapabilities,
    ExtensionType,
    ExtensionUserConfigField,
} from "@/core/records/extension"
import { writeExtensionCode } from "./extension-code"
import { drawIcon } from "./extension-icon"
import { PICTURES_ADDRESS, type Picture } from "./pictures"
import type { Motif } from "./title-words"

/** An extension with the members that the sample library always sets. */
export type SampleExtension = Extension & {
    id: string
    name: string
    version: string
    type: ExtensionType
    payload: string
}

interface Description {
    id: string
    name: string
    description: string
    author: string
    emblem: Motif
    version?: string
    /** Language of the extension's content. */
    lang?: string
    language?: "typescript" | "javascript" | "go"
    notes?: string
    website?: string
    readme?: string
    /** Undefined for extensions in the marketplace. */
    origin?: "builtin" | "this machine"
    supportsDub?: boolean
    tabName?: string
    settings?: ExtensionCapabilities
    fields?: ExtensionUserConfigField[]
}

/** ID of the extension that the user is developing. The client can show its debug log. */
export const EXTENSION_IN_DEVELOPMENT = "pattern-book"

const SMART_SEARCH = {
    type: "main",
    canSmartSearch: true,
    smartSearchFilters: ["query", "episodeNumber", "resolution", "batch", "bestReleases"],
    supportsAdult: false,
} satisfies ExtensionCapabilities

const PLAIN_SEARCH: ExtensionCapabilities = { type: "main", canSmartSearch: false, supportsAdult: true }

const PUBLISHED: Record<ExtensionType, Description[]> = {
    plugin: [
        {
            id: "harbour-bell",
            name: "Harbour Bell",
            description: "Rings once when a new episode of something you watch is out. Twice when it is the last one.",
            author: "minazuki",
            emblem: "room",
            version: "1.4.0",
            notes: "The bell keeps quiet while a film is playing.\nIt never rings after eleven.",
            fields: [
                { name: "volume", label: "Volume", type: "text", default: "60" },
                { name: "weekends", label: "Ring at weekends", type: "switch", default: "true" },
                {
                    name: "sound",
                    label: "Sound",
                    type: "select",
                    default: "brass",
                    options: [
                        { value: "brass", label: "Brass bell" },
                        { value: "buoy", label: "Buoy" },
                        { value: "horn", label: "Fog horn" },
                    ],
                },
            ],
        },
        {
            id: "watch-diary",
            name: "Watch Diary",
            description: "Writes down what you watched on which evening, and what the weather was like.",
            author: "orimori",
            emblem: "books",
            version: "0.9.2",
            tabName: "Diary",
            fields: [{ name: "town", label: "Your town", type: "text" }],
        },
        {
            id: "rainy-day-picker",
            name: "Rainy Day Picker",
            description: "Chooses something from your planning list when it rains.",
            author: "amadare",
            emblem: "umbrella",
            version: "2.1.0",
        },
        {
            id: "old-clock",
            name: "Old Clock",
            description: "Puts the time of the next episode into the corner of the screen.",
            author: "twelve-to",
            emblem: "clock",
            version: "0.3.1",
            language: "javascript",
        },
        {
            id: "poster-wall",
            name: "Poster Wall",
            description: "Turns your completed series into one large picture.",
            author: "hoshi",
            emblem: "stars",
            version: "1.0.3",
        },
        {
            id: "season-postcards",
            name: "Season Postcards",
            description: "A postcard at the end of each season, with everything you finished on it.",
            author: "kamome",
            emblem: "letter",
            version: "1.2.0",
        },
        {
            id: "subtitle-notebook",
            name: "Subtitle Notebook",
            description: "Collects the lines that you mark while watching, with their episode and time.",
            author: "fumi",
            emblem: "cat",
            version: "0.6.4",
        },
        {
            id: "quiet-evening",
            name: "Quiet Evening",
            description: "Dims the interface after sunset and hides every number.",
            author: "yūnagi",
            emblem: "moon",
            version: "1.1.1",
            language: "javascript",
        },
        {
            id: EXTENSION_IN_DEVELOPMENT,
            name: "Pattern Book",
            description: "A sample of everything that a plugin can draw, in every place that it can fill.",
            author: "you",
            emblem: "pattern",
            version: "0.0.1",
            origin: "this machine",
            tabName: "Patterns",
        },
        {
            id: "curious-gull",
            name: "Curious Gull",
            description: "Pecks at everything that isn't nailed down, and tells you what came loose.",
            author: "you",
            emblem: "sea",
            version: "0.0.7",
            origin: "this machine",
            website: "javascript:alert('fish')",
            readme: "javascript:alert('more fish')",
        },
    ],
    "anime-torrent-provider": [
        {
            id: "tidewire",
            name: "Tidewire",
            description: "Fresh releases every hour, sorted by episode.",
            author: "shiomi",
            emblem: "sea",
            version: "2.3.0",
            settings: SMART_SEARCH,
        },
        {
            id: "lantern-bay",
            name: "Lantern Bay",
            description: "Complete series and old recordings. Search by title only.",
            author: "tomoshibi",
            emblem: "lantern",
            version: "1.0.8",
            language: "go",
            settings: PLAIN_SEARCH,
        },
        {
            id: "night-freight",
            name: "Night Freight",
            description: "Large files for large screens.",
            author: "north-platform",
            emblem: "train",
            version: "0.8.0",
            settings: { ...SMART_SEARCH, smartSearchFilters: ["query", "episodeNumber", "resolution"] },
        },
        {
            id: "seven-bridges",
            name: "Seven Bridges",
            description: "Releases in Spanish and Portuguese.",
            author: "nagisa",
            emblem: "city",
            version: "1.5.2",
            lang: "es",
            settings: SMART_SEARCH,
        },
    ],
    "manga-provider": [
        {
            id: "local-manga",
            name: "Local Manga",
            description: "Reads the folders and archives of your own manga directory.",
            author: "Tovarin",
            emblem: "room",
            language: "go",
            lang: "multi",
            origin: "builtin",
        },
        {
            id: "paper-harbour",
            name: "Paper Harbour",
            description: "Many groups, many languages, and nearly every series.",
            author: "kazehaya",
            emblem: "letter",
            version: "3.0.1",
            lang: "multi",
            settings: { supportsMultiScanlator: true, supportsMultiLanguage: true },
        },
        {
            id: "tsubame-shelf",
            name: "Tsubame Shelf",
            description: "One good translation of each chapter.",
            author: "tsubame",
            emblem: "books",
            version: "1.7.0",
            settings: { supportsMultiScanlator: false, supportsMultiLanguage: false },
        },
        {
            id: "inkwell-lane",
            name: "Inkwell Lane",
            description: "Small groups that translate what they love.",
            author: "itsuki",
            emblem: "lantern",
            version: "0.5.3",
            settings: { supportsMultiScanlator: true, supportsMultiLanguage: false },
        },
        {
            id: "kawaura",
            name: "川浦文庫",
            description: "原語のまま読める漫画の書庫。",
            author: "kawaura",
            emblem: "pattern",
            version: "1.0.0",
            lang: "ja",
            settings: { supportsMultiScanlator: false, supportsMultiLanguage: false },
        },
    ],
    "onlinestream-provider": [
        {
            id: "night-signal",
            name: "Night Signal",
            description: "Streams with and without dubbing, from two servers.",
            author: "kirisaka",
            emblem: "stars",
            version: "1.9.4",
            supportsDub: true,
        },
        {
            id: "ferry-stream",
            name: "Ferry Stream",
            description: "Slow and steady. Subtitles only.",
            author: "watashi",
            emblem: "sea",
            version: "1.2.6",
            supportsDub: false,
        },
        {
            id: "rooftop-antenna",
            name: "Rooftop Antenna",
            description: "Picks up whatever is in the air.",
            author: "jin",
            emblem: "sky",
            version: "0.4.0",
            supportsDub: true,
        },
        {
            id: "canal-nueve",
            name: "Canal Nueve",
            description: "Anime doblado al español.",
            author: "emi",
            emblem: "stage",
            version: "2.0.0",
            lang: "es",
            supportsDub: true,
        },
    ],
    "custom-source": [
        {
            id: "attic-shelf",
            name: "Attic Shelf",
            description: "Works that no list knows, found in boxes.",
            author: "chihiro",
            emblem: "books",
            version: "1.0.2",
            settings: { supportsAnime: true, supportsManga: true },
        },
        {
            id: "short-films",
            name: "Short Film Evening",
            description: "Student films and festival shorts.",
            author: "twelve-lanterns",
            emblem: "stage",
            version: "0.7.1",
            settings: { supportsAnime: true, supportsManga: false },
        },
        {
            id: "market-day",
            name: "Market Day Comics",
            description: "Self-published manga from this year's fairs.",
            author: "mugi",
            emblem: "street",
            version: "1.3.0",
            settings: { supportsAnime: false, supportsManga: true },
        },
    ],
}

const ICONS_ADDRESS = String(new URL("/extension-icons/", PICTURES_ADDRESS))
const WEBSITE = "https://extensions.example"

/** Every extension in its latest version. */
export const publishedExtensions: SampleExtension[] = Object.entries(PUBLISHED).flatMap(([type, descriptions]) =>
    descriptions.map((each) => publish(type as ExtensionType, each)),
)

function publish(type: ExtensionType, description: Description): SampleExtension {
    const { emblem, origin, fields, version = "1.0.0", lang = "en", language = "typescript", ...rest } = description
    const { id } = rest
    return {
        ...rest,
        type,
        version,
        lang,
        language,
        icon: `${ICONS_ADDRESS}${id}.webp`,
        manifestURI: origin === "builtin" ? origin : origin ? "" : `${WEBSITE}/${id}/extension.json`,
        payload: origin === "builtin" ? "" : writeExtensionCode(type, id, language),
        ...(!origin && { website: `${WEBSITE}/${id}`, readme: `${WEBSITE}/${id}/readme` }),
        ...(fields && { userConfig: { version: 1, fields } }),
    }
}

export function extensionIcon(name: string): Picture | undefined {
    const description = Object.values(PUBLISHED)
        .flat()
        .find(({ id }) => name === `${id}.webp`)
    return description && { type: "image/svg+xml", body: drawIcon(description.emblem, description.id) }
}
