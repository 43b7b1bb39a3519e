import { SERVER_SETTINGS, type ServerSetting, type ServerSettings } from "@/core/records/server-settings"
import { LIBRARY_FOLDER } from "../library/local-files"

/** What a user has chosen who went through the first-run wizard. */
const CHOSEN: ServerSettings = {
    library: {
        libraryPath: LIBRARY_FOLDER,
        enableOnlinestream: true,
        enableWatchContinuity: true,
        autoUpdateProgress: true,
    },
    mediaPlayer: { host: "127.0.0.1", defaultPlayer: "mpv", vlcPort: 8080, mpcPort: 13579 },
    torrent: { qbittorrentHost: "127.0.0.1", qbittorrentPort: 8081 },
}

export function serverSettings(): ServerSettings {
    const groups = Object.entries(SERVER_SETTINGS).map(([name, settings]) => [
        name,
        { ...defaultsOf(settings), ...CHOSEN[name as keyof typeof SERVER_SETTINGS] },
    ])
    return { ...Object.fromEntries(groups), autoDownloader: { enabled: false, interval: 20 } }
}

const defaultsOf = (settings: Record<string, ServerSetting>) =>
    Object.fromEntries(Object.entries(settings).map(([name, setting]) => [name, setting.listOf ? [] : setting.default]))
