import type { AnimeTorrent } from "@/core/records/torrent"

/**
 * Release groups whose torrents behave as the group's name says. Only the provider Tidewire has their releases: of
 * every episode, except those of `SPECIAL_ANIME.withManyReleases`.
 */
export const SPECIAL_RELEASE_GROUPS = {
    /** Never loads as a torrent stream. */
    withoutSeeders: "No Seeders",
    /** Fails as a debrid stream. */
    refusedByDebrid: "Refused by Debrid",
    /** The player receives the video 40 seconds after it opened. */
    slowToStart: "Slow to Start",
} as const

export const ODD_GROUPS_PROVIDER = "tidewire"

export const isOfOddGroup = ({ releaseGroup }: AnimeTorrent, group: keyof typeof SPECIAL_RELEASE_GROUPS) =>
    releaseGroup === SPECIAL_RELEASE_GROUPS[group]

/**
 * Differences between the titles in torrent names and the anime's title, by release group, at the provider Lantern Bay.
 * Names of other groups' torrents can't be parsed there, and these torrents have no date. At other providers, every
 * title matches.
 */
const TITLE_DISTANCES: { [group: string]: number } = { Kitsunebi: 0, "Late Train": 20, "Paper Lantern": 21 }

export const TITLE_DISTANCES_PROVIDER = "lantern-bay"

/** Returns undefined if the torrent's name can't be parsed. */
export const titleDistance = ({ provider, releaseGroup }: AnimeTorrent): number | undefined =>
    provider === TITLE_DISTANCES_PROVIDER ? TITLE_DISTANCES[releaseGroup ?? ""] : 0
