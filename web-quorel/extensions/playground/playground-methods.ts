import type { ExtensionType } from "@/core/records/extension"

export type PlaygroundExtensionType = Extract<
    ExtensionType,
    "anime-torrent-provider" | "manga-provider" | "onlinestream-provider"
>

/** An input field for an argument of a method, or for a property of that argument. */
export interface PlaygroundField {
    name: string
    label: string
    control: "text" | "multiline" | "number" | "switch" | "resolution"
}

export interface PlaygroundMethod {
    /** Name of the extension's function. Also the key of the stored field values. */
    name: string
    fields: PlaygroundField[]
    note?: string
    /** If set, the field values are sent as one object with this name. */
    group?: string
}

interface PlaygroundProvider {
    label: string
    /** Key of the field values in `extensionPlaygroundParamsAtom`. */
    params: "animeTorrentProvider" | "mangaProvider" | "onlineStreamingProvider"
    /** The first one is selected by default. */
    methods: PlaygroundMethod[]
}

const TORRENT: PlaygroundField = { name: "torrent", label: "Torrent JSON", control: "multiline" }

export const PLAYGROUND_PROVIDERS: { [Type in PlaygroundExtensionType]: PlaygroundProvider } = {
    "anime-torrent-provider": {
        label: "Anime Torrent Provider",
        params: "animeTorrentProvider",
        methods: [
            { name: "search", fields: [{ name: "query", label: "Query", control: "text" }] },
            {
                name: "smartSearch",
                group: "options",
                fields: [
                    { name: "query", label: "Query", control: "text" },
                    { name: "episodeNumber", label: "Episode Number", control: "number" },
                    { name: "resolution", label: "Resolution", control: "resolution" },
                    { name: "batch", label: "Batch", control: "switch" },
                    { name: "bestReleases", label: "Best Releases", control: "switch" },
                ],
            },
            { name: "getTorrentInfoHash", fields: [TORRENT] },
            { name: "getTorrentMagnetLink", fields: [TORRENT] },
            { name: "getLatest", fields: [] },
        ],
    },
    "manga-provider": {
        label: "Manga Provider",
        params: "mangaProvider",
        methods: [
            {
                name: "search",
                fields: [],
                note: "Tovarin will automatically select the best match based on the manga titles.",
            },
            { name: "findChapters", fields: [{ name: "id", label: "Manga ID", control: "text" }] },
            { name: "findChapterPages", fields: [{ name: "id", label: "Chapter ID", control: "text" }] },
        ],
    },
    "onlinestream-provider": {
        label: "Online Streaming Provider",
        params: "onlineStreamingProvider",
        methods: [
            {
                name: "search",
                fields: [{ name: "dub", label: "Dubbed", control: "switch" }],
                note: "Tovarin will automatically select the best match based on the anime titles.",
            },
            { name: "findEpisodes", fields: [{ name: "id", label: "Episode ID", control: "text" }] },
            {
                name: "findEpisodeServer",
                fields: [
                    { name: "episode", label: "Episode JSON", control: "multiline" },
                    { name: "server", label: "Server", control: "text" },
                ],
            },
        ],
    },
}

export type PlaygroundValues = { [field: string]: unknown }

/** Returns the values that are sent to the server to run the method. */
export function buildPlaygroundInputs(
    { fields, group }: PlaygroundMethod,
    mediaId: number,
    values: PlaygroundValues,
): PlaygroundValues {
    const inputs = Object.fromEntries(fields.map(({ name }) => [name, values[name]]))
    return { mediaId, ...(group ? { [group]: inputs } : inputs) }
}
