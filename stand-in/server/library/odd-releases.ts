import type { AnimeTorrent } from "@/core/records/torrent"

/** Release groups whose torrents simulate a problem. Only the provider Tidewire offers them. */
export const SPECIAL_RELEASE_GROUPS = {
    /** Torrent streams from this group never finish loading. */
    withoutSeeders: "No Seeders",
    /** Debrid streams from this group fail. */
    refusedByDebrid: "Refused by Debrid",
    /** The built-in player receives the video 40 seconds after the player has opened. */
    slowToStart: "Slow to Start",
} as const

export const ODD_GROUPS_PROVIDER = "tidewire"

export const isOfOddGroup = ({ releaseGroup }: AnimeTorrent, group: keyof typeof SPECIAL_RELEASE_GROUPS) =>
    releaseGroup === SPECIAL_RELEASE_GROUPS[group]

/**
 * How much the title in a torrent's name differs from the anime's title, by release group. This only applies to the
 * provider Lantern Bay, where the names of other groups' torrents can't be parsed.
 */
const TITLE_DISTANCES: { [group: string]: number } = { Kitsunebi: 0, "Late Train": 20, "Paper Lantern": 21 }

export const TITLE_DISTANCES_PROVIDER = "lantern-bay"

/** Returns undefined if the torrent's name can't be parsed. */
export const titleDistance = ({ provider, releaseGroup }: AnimeTorrent): number | undefined =>
    provider === TITLE_DISTANCES_PROVIDER ? TITLE_DISTANCES[releaseGroup ?? ""] : 0
