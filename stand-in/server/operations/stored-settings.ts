import { SERVER_SETTINGS, type ServerSetting, type ServerSettings } from "@/core/records/server-settings"
import { LIBRARY_FOLDER, OTHER_LIBRARY_FOLDER } from "../library/local-files"
import type { ServerState } from "../server-state"

const HOST_ADDRESS = "http://127.0.0.1:43211"

const USER_NAMES = ["Tomoko", "Ren", "Mio", "Sora"]

/** Returns the name of a guest's user, or of the first application's user if the number is 0. */
export const userNameOf = (guestNumber: number) => USER_NAMES[guestNumber] ?? `Guest ${guestNumber}`

/** Settings of a user who has completed the first-run wizard. */
const CHOSEN: ServerSettings = {
    library: {
        libraryPath: LIBRARY_FOLDER,
        libraryPaths: [OTHER_LIBRARY_FOLDER],
        enableOnlinestream: true,
        enableWatchContinuity: true,
        autoUpdateProgress: true,
        torrentProvider: "tidewire",
    },
    mediaPlayer: { host: "127.0.0.1", defaultPlayer: "mpv", vlcPort: 8080, mpcPort: 13579 },
    torrent: { defaultTorrentClient: "tovarin", qbittorrentHost: "127.0.0.1", qbittorrentPort: 8081 },
}

/** Returns the settings with which the first application shares its library, and guest applications connect to it. */
const covenaOf = ({ guestNumber }: ServerState): ServerSettings["covena"] => ({
    enabled: true,
    username: userNameOf(guestNumber),
    ...(guestNumber
        ? { remoteServerURL: HOST_ADDRESS, includeCovenaAnimeLibrary: true }
        : { isHost: true, hostShareLocalAnimeLibrary: true, hostPassword: "paper lantern" }),
})

export function serverSettings(state: ServerState): ServerSettings {
    const groups = Object.entries(SERVER_SETTINGS).map(([name, settings]) => [
        name,
        { ...defaultsOf(settings), ...CHOSEN[name as keyof typeof SERVER_SETTINGS] },
    ])
    const settings: ServerSettings = Object.fromEntries(groups)
    const { qbittorrentPort } = state.options
    return {
        ...settings,
        torrent: { ...settings.torrent, ...(qbittorrentPort && { qbittorrentPort }) },
        covena: { ...settings.covena, ...covenaOf(state) },
        autoDownloader: { enabled: true, interval: 20, provider: "tidewire" },
    }
}

const defaultsOf = (settings: Record<string, ServerSetting>) =>
    Object.fromEntries(Object.entries(settings).map(([name, setting]) => [name, setting.listOf ? [] : setting.default]))
