/** Values of the setting `defaultTorrentClient`. */
export const TorrentClientKind = {
    /** The server's built-in client. */
    TOVARIN: "tovarin",
    QBITTORRENT: "qbittorrent",
    TRANSMISSION: "transmission",
    NONE: "none",
} as const
