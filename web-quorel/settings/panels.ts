import type { ComponentType } from "react"
import { place } from "@/ui/layout/place"

/** The panels whose fields belong to the server's settings. Each is drawn inside their form, by its tab's value. */
export const MAIN_FORM_PANELS: { [tab: string]: ComponentType } = {
    tovarin: place(() => import("./tabs/app/app-settings-panel").then((module) => module.AppSettingsPanel)),
    library: place(() =>
        import("./tabs/library/local-anime-library-panel").then((module) => module.LocalAnimeLibraryPanel),
    ),
    playback: place(() => import("./tabs/playback/video-playback-panel").then((module) => module.VideoPlaybackPanel)),
    "media-player": place(() =>
        import("./tabs/desktop-media-player-panel").then((module) => module.DesktopMediaPlayerPanel),
    ),
    "external-player-link": place(() =>
        import("./tabs/external-player-link-panel").then((module) => module.ExternalPlayerLinkPanel),
    ),
    torrent: place(() => import("./tabs/torrent-provider-panel").then((module) => module.TorrentProviderPanel)),
    "torrent-client": place(() => import("./tabs/torrent-client-panel").then((module) => module.TorrentClientPanel)),
    onlinestream: place(() => import("./tabs/online-streaming-panel").then((module) => module.OnlineStreamingPanel)),
    manga: place(() => import("./tabs/manga/manga-settings-panel").then((module) => module.MangaSettingsPanel)),
    covena: place(() => import("./tabs/covena/covena-settings-panel").then((module) => module.CovenaSettingsPanel)),
    discord: place(() => import("./tabs/discord-settings-panel").then((module) => module.DiscordSettingsPanel)),
    local: place(() =>
        import("./tabs/local-account-settings-panel").then((module) => module.LocalAccountSettingsPanel),
    ),
}

/** Those that save by themselves. */
export const OTHER_PANELS: { [tab: string]: ComponentType } = {
    ui: place(() => import("./theme/ui-settings-form").then((module) => module.UiSettingsForm)),
    mediastream: place(() =>
        import("./record-forms/transcoding-settings-panel").then((module) => module.TranscodingSettingsPanel),
    ),
    torrentstream: place(() =>
        import("./record-forms/torrentstream-settings-panel").then((module) => module.TorrentstreamSettingsPanel),
    ),
    debrid: place(() => import("./record-forms/debrid-settings-panel").then((module) => module.DebridSettingsPanel)),
    quorel: place(() => import("./tabs/quorel-settings-panel").then((module) => module.QuorelSettingsPanel)),
    logs: place(() => import("./tabs/server-tools/server-tools-panel").then((module) => module.ServerToolsPanel)),
}
