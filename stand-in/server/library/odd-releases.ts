import type { AnimeTorrent } from "@/core/records/torrent"

/**
 * Release groups whose torrents behave as the group's name says. Only the provider Tidewire has their releases, and not
 * for `SPECIAL_ANIME.withManyReleases`.
 */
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
 * How much the title in a torrent's name differs from the anime's title at the provider Lantern Bay, by release group.
 * There, torrents from other groups have no date, and their names can't be parsed. At other providers, every title
 * matches.
 */
const TITLE_DISTANCES: { [group: string]: number } = { Kitsunebi: 0, "Late Train": 20, "Paper Lantern": 21 }

export const TITLE_DISTANCES_PROVIDER = "lantern-bay"

/** Returns undefined if the torrent's name can't be parsed. */
export const titleDistance = ({ provider, releaseGroup }: AnimeTorrent): number | undefined =>
    provider === TITLE_DISTANCES_PROVIDER ? TITLE_DISTANCES[releaseGroup ?? ""] : 0
