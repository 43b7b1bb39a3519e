/*
 * Keeps the rules, profiles and queue of the auto-downloader and answers the operations on them. A
 * run asks each enabled rule for releases, queues those with new torrent names and, if the
 * settings say so, hands them on to the torrent client at once. Rules, profiles and queue live in
 * one record in the server state, whose `lastId` counter numbers all three. The queue itself never
 * stores whether an item is downloaded: that is worked out on reading, from the torrent client and
 * the library files.
 */
import type {
    AutoDownloaderItem,
    AutoDownloaderProfile,
    DeleteAutoDownloaderItemRequest,
    RunAutoDownloaderSimulationRequest,
    SaveAutoDownloaderRuleRequest,
} from "@/core/records/auto-downloader"
import type { TorrentClientAddMagnetFromRuleRequest } from "@/core/records/torrent-client"
import { episodeFiles, type SampleFile } from "../library/local-files"
import { createTorrent, toTorrentFiles } from "../library/torrents"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { libraryFiles, type ServerState } from "../server-state"
import { findAnime } from "./anime"
import { autoDownloader, type Profile, queueRelease } from "./auto-downloader-samples"
import { type Rule, runRule } from "./rule-releases"
import { serverSettings } from "./stored-settings"
import { torrentClient, updateTorrents } from "./torrent-queue"

/**
 * Goes through the enabled rules in stored order. The queue grows during the loop, so when two
 * rules match the same release, the first rule gets it and the second skips it.
 */
function run(call: Call) {
    const { state, push } = call
    const downloader = state.get(autoDownloader)
    const settings = state.get(serverSettings).autoDownloader
    for (const rule of downloader.rules.filter(({ enabled }) => enabled)) {
        for (const release of runRule(state, rule)) {
            // Torrent names identify releases here. Without this check, every run would queue the
            // same releases again.
            if (downloader.queue.some(({ item }) => item.torrentName === release.torrent.name)) continue
            const queuedItemId = ++downloader.lastId
            downloader.queue.push(queueRelease(queuedItemId, rule, release))
            push("auto-downloader-item-added", null)
            // The item must already be in the queue at this point, because `downloadQueued` looks
            // it up by its ID and fails with 404 otherwise.
            if (settings?.downloadAutomatically) downloadQueued(call, { queuedItemId, ruleId: rule.dbId })
        }
    }
}

type QueuedDownload = Pick<TorrentClientAddMagnetFromRuleRequest, "queuedItemId" | "ruleId">

/**
 * Turns a queued release into a torrent in the torrent client. The item stays in the queue;
 * `readItems` then reports it as downloaded because the client has a torrent of the same name.
 * Both the item and the rule must exist, since the rule supplies the destination.
 */
export function downloadQueued(call: Call, { queuedItemId, ruleId }: QueuedDownload) {
    const { queue, rules } = call.state.get(autoDownloader)
    const queued = queue.find(({ item }) => item.id === queuedItemId)
    const rule = rules.find(({ dbId }) => dbId === ruleId)
    if (!queued || !rule) throw new RequestFailure(404, `There is no item ${queuedItemId} of a rule ${ruleId}`)
    const { torrent, first, last } = queued.release
    // A release can span several episodes: with `first` 1 and `last` 12, the torrent gets the
    // files of that whole range.
    const files = toTorrentFiles(episodeFiles(findAnime(call.state, queued.item.mediaId), first, last))
    // The folder is left out if the rule has no destination, so that `createTorrent` isn't given
    // an empty one.
    const given = { hash: torrent.infoHash, ...(rule.destination && { folder: rule.destination }) }
    call.state.get(torrentClient).torrents.push(createTorrent(torrent.name, files, given))
    updateTorrents(call)
}

/**
 * Returns the queue without episodes that a scan has already added to the library. Items count as downloaded if their
 * torrent is in the torrent client, or if their file is waiting for the next scan.
 */
function readItems(state: ServerState): AutoDownloaderItem[] {
    const { scanned, unscanned } = state.get(libraryFiles)
    const inClient = new Set(state.get(torrentClient).torrents.map(({ name }) => name))
    // Only the first episode of a release is compared with the library. A batch of episodes 1 to
    // 12 therefore leaves the list as soon as episode 1 has been scanned. The stored queue isn't
    // changed by this.
    return state.get(autoDownloader).queue.flatMap(({ item, release: { first } }) => {
        const isEpisode = ({ mediaId, metadata }: SampleFile) =>
            mediaId === item.mediaId && metadata.type === "main" && metadata.episode === first
        if (scanned.some(isEpisode)) return []
        return [{ ...item, downloaded: inClient.has(item.torrentName) || unscanned.some(isEpisode) }]
    })
}

/** The ID -1 deletes the rules of all anime that have ended. */
function deleteRules(state: ServerState, id: number) {
    const downloader = state.get(autoDownloader)
    const hasEnded = ({ mediaId }: Rule) => findAnime(state, mediaId).media.status === "FINISHED"
    downloader.rules = downloader.rules.filter((rule) => (id === -1 ? !hasEnded(rule) : rule.dbId !== id))
}

/**
 * Swaps the whole record in place, so the order of the list is kept but a field that `changed`
 * lacks is lost rather than merged from the old record.
 */
function replace<Stored extends { dbId: number }>(all: Stored[], changed: Stored) {
    const place = all.findIndex(({ dbId }) => dbId === changed.dbId)
    if (place < 0) throw new RequestFailure(404, `There is no record with the ID ${changed.dbId}`)
    all[place] = changed
}

/**
 * The ID comes from the path as a string, hence the conversion. An unknown ID gives undefined, not
 * a failure.
 */
const findStored = <Stored extends { dbId: number }>(all: Stored[], id: string) =>
    all.find(({ dbId }) => dbId === Number(id))

export const autoDownloaderOperations: Operations<"AUTO_DOWNLOADER"> = {
    RunAutoDownloader: run,
    // Shows what the chosen rules would find without touching the queue. Disabled rules are
    // included, and so are releases that are already queued. Results follow the order of the
    // stored rules, not that of `ruleIds`.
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
        // The new ID comes after the spread so that it wins over any `dbId` in the request. The
        // media ID is taken from the anime that was found, which makes it a number even if the
        // request held a string; `GetAutoDownloaderRulesByAnime` compares it strictly.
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
        // Rules that used the deleted profile stay, but lose their reference to it, so that none
        // points to a profile that is gone.
        for (const rule of downloader.rules) if (rule.profileId === Number(params.id)) rule.profileId = undefined
    },
    GetAutoDownloaderItems: ({ state }) => readItems(state),
    DeleteAutoDownloaderItem({ state }, { id }: DeleteAutoDownloaderItemRequest) {
        const downloader = state.get(autoDownloader)
        // An unknown ID changes nothing. A run checks for duplicates in the queue alone, so it can
        // queue a deleted release again while a rule still matches it.
        downloader.queue = downloader.queue.filter(({ item }) => item.id !== id)
    },
}
