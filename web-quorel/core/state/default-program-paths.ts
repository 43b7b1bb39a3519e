/** Default path of a program or socket, by the operating system of the server's machine. */
interface PathBySystem {
    /**
     * Also used for every system other than exactly "linux" or "darwin", including null and
     * undefined.
     */
    windows: string
    linux: string
    darwin: string
}

export function getDefaultExecutablePaths() {
    return { getDefaultVlcPath, getDefaultQBittorrentPath, getDefaultTransmissionPath }
}

/**
 * This call can stand above pathFor because function declarations are hoisted. Turning pathFor
 * into a const would make it throw while the module loads.
 */
export const getDefaultMpvSocket = pathFor({
    windows: "\\\\.\\pipe\\mpv_ipc",
    linux: "/tmp/mpv_socket",
    darwin: "/tmp/mpv_socket",
})

/**
 * Takes no system, unlike the other getters.
 */
export function getDefaultIinaSocket(): string {
    return "/tmp/iina_socket"
}

const getDefaultVlcPath = pathFor({
    windows: "C:\\Program Files\\VideoLAN\\VLC\\vlc.exe",
    linux: "/usr/bin/vlc",
    darwin: "/Applications/VLC.app/Contents/MacOS/VLC",
})

const getDefaultQBittorrentPath = pathFor({
    windows: "C:/Program Files/qBittorrent/qbittorrent.exe",
    linux: "/usr/bin/qbittorrent",
    darwin: "/Applications/qbittorrent.app/Contents/MacOS/qbittorrent",
})

const getDefaultTransmissionPath = pathFor({
    windows: "C:/Program Files/Transmission/transmission-qt.exe",
    linux: "/usr/bin/transmission-gtk",
    darwin: "/Applications/Transmission.app/Contents/MacOS/Transmission",
})

/**
 * Binds the paths once and returns the lookup. The comparison is case-sensitive, so "Linux" gives
 * the Windows path.
 */
function pathFor(paths: PathBySystem) {
    return (system?: string | null): string =>
        system === "linux" || system === "darwin" ? paths[system] : paths.windows
}
