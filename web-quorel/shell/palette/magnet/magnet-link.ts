import type { AnimeTorrent } from "@/core/records/torrent"

const INFO_HASH = /^urn:btih:(.+)/i

/** Returns a torrent with the data that the magnet link contains. */
export function readMagnetLink(link: string): AnimeTorrent {
    // A magnet link can have several "xt" parameters. Use the first one that contains an info hash.
    const parameters = new URLSearchParams(link.slice(link.indexOf("?")))
    const [infoHash] = parameters.getAll("xt").flatMap((topic) => INFO_HASH.exec(topic)?.[1] ?? [])
    return {
        provider: "",
        name: parameters.get("dn") || "Magnet link",
        date: "",
        size: 0,
        formattedSize: "",
        seeders: 0,
        leechers: 0,
        downloadCount: 0,
        link,
        downloadUrl: "",
        magnetLink: link,
        infoHash,
        isBestRelease: false,
        confirmed: true,
    }
}
