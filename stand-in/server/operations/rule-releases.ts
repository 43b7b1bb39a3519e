import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { findReleases, type Release } from "../library/releases"
import { airedEpisodes } from "../library/sample-library"
import type { ServerState } from "../server-state"
import { filesOfAnime, findAnime } from "./anime"
import { runningExtensions } from "./installed-extensions"

export type Rule = AutoDownloaderRule & { dbId: number; mediaId: number }

/** Returns the releases that match a rule's own filters. The rule's profile is ignored. */
function findMatches(state: ServerState, rule: Rule, episode: number): Release[] {
    const anime = findAnime(state, rule.mediaId)
    const asked = runningExtensions(state, "anime-torrent-provider").filter(
        ({ id }) => !rule.providers?.length || rule.providers.includes(id),
    )
    const isWanted = (wishes: string[] | null | undefined, value: string) => !wishes?.length || wishes.includes(value)
    const hasTerm = (name: string) => (terms: string) =>
        terms.split(",").some((term) => name.toLowerCase().includes(term.trim().toLowerCase()))
    return asked
        .flatMap(({ id }) => findReleases(anime, id, episode))
        .filter(
            ({ torrent, metadata }) =>
                isWanted(rule.releaseGroups, metadata.release_group ?? "") &&
                isWanted(rule.resolutions, metadata.video_resolution ?? "") &&
                torrent.seeders >= (rule.minSeeders ?? 0) &&
                (rule.additionalTerms ?? []).every(hasTerm(torrent.name)) &&
                !(rule.excludeTerms ?? []).some(hasTerm(torrent.name)),
        )
}

/** Returns at most one matching release for each episode that the rule includes and the library doesn't contain. */
export function runRule(state: ServerState, rule: Rule): Release[] {
    const { media, listEntry } = findAnime(state, rule.mediaId)
    const present = new Set(filesOfAnime(state, rule.mediaId).map(({ metadata }) => metadata.episode))
    const aired = Array.from({ length: airedEpisodes(media) }, (_, index) => index + 1)
    const asked =
        rule.episodeType === "selected"
            ? aired.filter((episode) => rule.episodeNumbers?.includes(episode))
            : aired.filter((episode) => episode > (listEntry?.progress ?? 0))
    return asked
        .filter((episode) => !present.has(episode))
        .flatMap((episode) => findMatches(state, rule, episode).slice(0, 1))
}
