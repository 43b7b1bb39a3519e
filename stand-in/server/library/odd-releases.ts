import type { AnimeTorrent } from "@/core/records/torrent"

/** Groups with one release of every episode, whose torrents do what their name says. The provider Tidewire has them. */
export const ODD_GROUPS = {
    /** Never loads as a torrent stream. */
    withoutSeeders: "No Seeders",
    /** Fails as a debrid stream. */
    refusedByDebrid: "Refused by Debrid",
} as const

export const ODD_GROUPS_PROVIDER = "tidewire"

export const isOfOddGroup = ({ releaseGroup }: AnimeTorrent, group: keyof typeof ODD_GROUPS) =>
    releaseGroup === ODD_GROUPS[group]
