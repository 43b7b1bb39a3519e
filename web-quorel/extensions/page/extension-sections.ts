import type { ExtensionType } from "@/core/records/extension"

/** The kinds of extensions, in the order in which the page shows them. */
export const EXTENSION_SECTIONS: { type: ExtensionType; title: string }[] = [
    { type: "plugin", title: "Plugins" },
    { type: "custom-source", title: "Custom Sources" },
    { type: "anime-torrent-provider", title: "Anime torrents" },
    { type: "manga-provider", title: "Manga" },
    { type: "onlinestream-provider", title: "Online streaming" },
]
