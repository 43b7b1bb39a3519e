/*
 * Maps a debrid provider's key to the title and the optional dashboard link that the torrent list
 * shows in its header.
 */
import type { DebridProvider } from "@/core/records/debrid"

interface DebridService {
    title: string
    /** URL of the service's page that lists the account's torrents. */
    dashboard?: string
}

const SERVICES: { [provider: string]: DebridService } = {
    realdebrid: { title: "Real-Debrid", dashboard: "https://real-debrid.com/torrents" },
    torbox: { title: "TorBox", dashboard: "https://torbox.app/dashboard" },
    alldebrid: { title: "AllDebrid", dashboard: "https://alldebrid.com/magnets/" },
    premiumize: { title: "Premiumize", dashboard: "https://www.premiumize.me/transfers" },
}

/**
 * A provider without an entry is titled by its own key and has no `dashboard`, so the list leaves
 * out the link.
 */
export const describeService = (provider: DebridProvider): DebridService => SERVICES[provider] ?? { title: provider }
