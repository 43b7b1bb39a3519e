import type { AnimeTorrent } from "@/core/records/torrent"

/** Groups with one release of every episode, whose torrents do what their name says. The provider Tidewire has them. */
export const ODD_GROUPS = {
    /** Never loads as a torrent stream. */
    withoutSeeders: "No Seeders",
    /** Fails as a debrid stream. */
    refusedByDebrid: "Refused by Debrid",
    /** Comes to the client's player 40 seconds after that has opened. */
    slowToStart: "Slow to Start",
} as const

export const ODD_GROUPS_PROVIDER = "tidewire"

export const isOfOddGroup = ({ releaseGroup }: AnimeTorrent, group: keyof typeof ODD_GROUPS) =>
    releaseGroup === ODD_GROUPS[group]

/**
 * How far the title in a torrent's name is from the anime's, by release group, at the provider Lantern Bay. The names of
 * other groups there can't be read, and their torrents have no date. At the other providers every title matches.
 */
const TITLE_DISTANCES: { [group: string]: number } = { Kitsunebi: 0, "Late Train": 20, "Paper Lantern": 21 }

export const TITLE_DISTANCES_PROVIDER = "lantern-bay"

/** Nothing when the name can't be read. */
export const titleDistance = ({ provider, releaseGroup }: AnimeTorrent): number | undefined =>
    provider === TITLE_DISTANCES_PROVIDER ? TITLE_DISTANCES[releaseGroup ?? ""] : 0
