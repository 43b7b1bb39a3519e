import type { ExtensionType } from "@/core/records/extension"

/** Extension types with their titles, in the order in which installed extensions are listed. */
export const EXTENSION_SECTIONS: { type: ExtensionType; title: string }[] = [
    { type: "plugin", title: "Plugins" },
    { type: "custom-source", title: "Custom Sources" },
    { type: "anime-torrent-provider", title: "Anime torrents" },
    { type: "manga-provider", title: "Manga" },
    { type: "onlinestream-provider", title: "Online streaming" },
]
