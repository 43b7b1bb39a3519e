import type {
    AutoDownloaderItem,
    AutoDownloaderProfile,
    AutoDownloaderRule,
    DeleteAutoDownloaderItemRequest,
    RunAutoDownloaderSimulationRequest,
    SaveAutoDownloaderRuleRequest,
} from "@/core/records/auto-downloader"
import { episodeFiles, LIBRARY_FOLDER } from "../library/local-files"
import { findReleases, type Release } from "../library/releases"
import { airedEpisodes } from "../library/sample-library"
import { createTorrent, toTorrentFiles } from "../library/torrents"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { type ServerState, sampleLibrary } from "../server-state"
import { filesOfAnime, findAnime } from "./anime"
import { isWatching } from "./anime-entries"
import { runningExtensions } from "./extensions"
import { serverSettings } from "./stored-settings"
import { moveOn, torrentClient } from "./torrent-queue"

type Rule = AutoDownloaderRule & { dbId: number; mediaId: number }
type Profile = AutoDownloaderProfile & { dbId: number }
type Item = AutoDownloaderItem & { id: number; mediaId: number; torrentName: string }

const HOUR = 3_600_000

const FIRST_PROFILES: AutoDownloaderProfile[] = [
    {
        name: "Good picture",
        global: false,
        releaseGroups: ["Paper Lantern", "Late Train"],
        resolutions: ["1080p"],
        conditions: [
            { id: "condition-1", term: "HEVC, AV1", isRegex: false, action: "score", score: 10 },
            { id: "condition-2", term: "10bit", isRegex: false, action: "score", score: 5 },
        ],
        minimumScore: 5,
        minSeeders: 10,
        delayMinutes: 60,
        skipDelayScore: 12,
    },
    {
        name: "Nothing huge",
        global: true,
        conditions: [{ id: "condition-1", term: "2160p", isRegex: false, action: "block", score: 0 }],
        maxSize: "3GB",
    },
]

/** Rules for what the user follows, and what they have found this week. */
function autoDownloader(state: ServerState) {
    const profiles: Profile[] = FIRST_PROFILES.map((profile, index) => ({ ...profile, dbId: index + 1 }))
    const followed = state
        .get(sampleLibrary)
        .anime.filter((each) => isWatching(each) && each.media.status === "RELEASING")
    const rules: Rule[] = followed.slice(0, 6).map(({ media }, index) => ({
        dbId: index + 1,
        enabled: index !== 4,
        mediaId: media.id,
        comparisonTitle: media.title.romaji,
        titleComparisonType: "likely",
        episodeType: "recent",
        episodeNumbers: [],
        destination: `${LIBRARY_FOLDER}/${media.title.romaji}`,
        releaseGroups: index % 2 ? ["Kitsunebi"] : [],
        resolutions: index % 3 ? ["1080p"] : [],
        ...(index % 2 === 0 && { profileId: 1 }),
    }))
    const items = rules.flatMap((rule, index): Item[] => {
        const [release] = runRule(state, rule)
        if (!release) return []
        const item = createItem(index + 1, rule, release, new Date(Date.now() - index * 7 * HOUR))
        if (index === 1) Object.assign(item, { isDelayed: true, delayUntil: new Date(Date.now() + HOUR).toISOString() })
        return [item]
    })
    return { rules, profiles, items, lastId: 100 }
}

function createItem(id: number, rule: Rule, { torrent }: Release, createdAt = new Date()): Item {
    return {
        id,
        mediaId: rule.mediaId,
        ruleId: rule.dbId,
        torrentName: torrent.name,
        link: torrent.link,
        magnet: torrent.magnetLink,
        downloaded: false,
        isDelayed: false,
        createdAt: createdAt.toISOString(),
        updatedAt: createdAt.toISOString(),
    }
}

/** A rule's own wishes; the sample server leaves the profiles' scores out. */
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

/** The best release of each episode that the rule asks for and the library lacks. */
function runRule(state: ServerState, rule: Rule): Release[] {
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

function run(call: Call) {
    const { state, push } = call
    const downloader = state.get(autoDownloader)
    const settings = state.get(serverSettings).autoDownloader
    for (const rule of downloader.rules.filter(({ enabled }) => enabled)) {
        for (const release of runRule(state, rule)) {
            if (downloader.items.some(({ torrentName }) => torrentName === release.torrent.name)) continue
            downloader.items.push(createItem(++downloader.lastId, rule, release))
            push("auto-downloader-item-added", null)
            if (settings?.downloadAutomatically) download(call, rule, release)
        }
    }
}

function download(call: Call, { mediaId, destination }: Rule, { torrent, first, last }: Release) {
    const files = toTorrentFiles(episodeFiles(findAnime(call.state, mediaId), first, last))
    const given = { hash: torrent.infoHash, ...(destination && { folder: destination }) }
    call.state.get(torrentClient).torrents.push(createTorrent(torrent.name, files, given))
    moveOn(call)
}

/** What the torrent client has waits for a scan only. */
function readItems(state: ServerState): Item[] {
    const present = new Set(state.get(torrentClient).torrents.map(({ name }) => name))
    return state.get(autoDownloader).items.map((item) => ({ ...item, downloaded: present.has(item.torrentName) }))
}

/** Every rule of an anime that has ended goes with the id -1. */
function deleteRules(state: ServerState, id: number) {
    const downloader = state.get(autoDownloader)
    const hasEnded = ({ mediaId }: Rule) => findAnime(state, mediaId).media.status === "FINISHED"
    downloader.rules = downloader.rules.filter((rule) => (id === -1 ? !hasEnded(rule) : rule.dbId !== id))
}

function replace<Stored extends { dbId: number }>(all: Stored[], changed: Stored) {
    const place = all.findIndex(({ dbId }) => dbId === changed.dbId)
    if (place < 0) throw new RequestFailure(404, `There is nothing with the id ${changed.dbId}`)
    all[place] = changed
}

const findStored = <Stored extends { dbId: number }>(all: Stored[], id: string) =>
    all.find(({ dbId }) => dbId === Number(id))

export const autoDownloaderOperations: Operations<"AUTO_DOWNLOADER"> = {
    RunAutoDownloader: run,
    RunAutoDownloaderSimulation({ state }, { ruleIds }: RunAutoDownloaderSimulationRequest) {
        const rules = state.get(autoDownloader).rules.filter(({ dbId }) => ruleIds.includes(dbId))
        return rules.map((rule) => ({
            ruleId: rule.dbId,
            title: rule.comparisonTitle,
            torrents: runRule(state, rule).map(({ torrent }) => torrent.name),
        }))
    },
    GetAutoDownloaderRules: ({ state }) => state.get(autoDownloader).rules,
    GetAutoDownloaderRule: ({ state, params }) => findStored(state.get(autoDownloader).rules, params.id),
    GetAutoDownloaderRulesByAnime: ({ state, params }) =>
        state.get(autoDownloader).rules.filter(({ mediaId }) => mediaId === Number(params.id)),
    CreateAutoDownloaderRule({ state }, { rule }: SaveAutoDownloaderRuleRequest) {
        const downloader = state.get(autoDownloader)
        const { media } = findAnime(state, Number(rule.mediaId))
        downloader.rules.push({ ...rule, dbId: ++downloader.lastId, mediaId: media.id })
    },
    UpdateAutoDownloaderRule: ({ state }, { rule }: SaveAutoDownloaderRuleRequest) =>
        replace(state.get(autoDownloader).rules, rule as Rule),
    DeleteAutoDownloaderRule: ({ state, params }) => deleteRules(state, Number(params.id)),
    GetAutoDownloaderProfiles: ({ state }) => state.get(autoDownloader).profiles,
    GetAutoDownloaderProfile: ({ state, params }) => findStored(state.get(autoDownloader).profiles, params.id),
    CreateAutoDownloaderProfile({ state }, profile: AutoDownloaderProfile) {
        const downloader = state.get(autoDownloader)
        downloader.profiles.push({ ...profile, dbId: ++downloader.lastId })
    },
    UpdateAutoDownloaderProfile: ({ state }, profile: AutoDownloaderProfile) =>
        replace(state.get(autoDownloader).profiles, profile as Profile),
    DeleteAutoDownloaderProfile({ state, params }) {
        const downloader = state.get(autoDownloader)
        downloader.profiles = downloader.profiles.filter(({ dbId }) => dbId !== Number(params.id))
        for (const rule of downloader.rules) if (rule.profileId === Number(params.id)) rule.profileId = undefined
    },
    GetAutoDownloaderItems: ({ state }) => readItems(state),
    DeleteAutoDownloaderItem({ state }, { id }: DeleteAutoDownloaderItemRequest) {
        const downloader = state.get(autoDownloader)
        downloader.items = downloader.items.filter((item) => item.id !== id)
    },
}
