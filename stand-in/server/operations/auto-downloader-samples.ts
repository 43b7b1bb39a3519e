/*
 * Creates the data that the auto downloader starts with. Rules are derived from the anime in the
 * sample library, each rule is run to find releases, and the first release found goes into the
 * queue. The parts refer to each other by number: rules name a profile, and queue items name their
 * rule and anime. queueRelease is exported, so that items added elsewhere get the same form.
 */
import type { AutoDownloaderItem, AutoDownloaderProfile } from "@/core/records/auto-downloader"
import { isInProgress } from "../library/list-entries"
import { LIBRARY_FOLDER } from "../library/local-files"
import type { Release } from "../library/releases"
import type { SampleAnime } from "../library/sample-library"
import { type ServerState, sampleLibrary } from "../server-state"
import { filesOfAnime } from "./anime"
import { type Rule, runRule } from "./rule-releases"

export type Profile = AutoDownloaderProfile & { dbId: number }

/** A release that a rule has found, and the queue item that clients receive for it. */
interface QueuedRelease {
    /**
     * Narrows fields of the client's type that are certain to be set here.
     */
    item: AutoDownloaderItem & { id: number; mediaId: number; torrentName: string }
    release: Release
}

/**
 * In milliseconds.
 */
const HOUR = 3_600_000

/**
 * Profiles get their IDs by position, and the rules below refer to ID 1, so the order matters.
 */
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

/**
 * Returns the initial rules, profiles and queue of the auto downloader. The queue contains at most one release per
 * rule.
 */
export function autoDownloader(state: ServerState) {
    const profiles: Profile[] = FIRST_PROFILES.map((profile, index) => ({ ...profile, dbId: index + 1 }))
    const rules = firstRules(state)
    // A rule without releases adds nothing, and its number is left out of the item IDs. Creation
    // times are 7 hours apart: the item of the third rule is 14 hours old.
    const queue = rules.flatMap((rule, index) =>
        runRule(state, rule)
            .slice(0, 1)
            .map((release) => queueRelease(index + 1, rule, release, new Date(Date.now() - index * 7 * HOUR))),
    )
    // Does nothing if no rule has found a release of this anime.
    const delayed = queue.find(({ item }) => item.mediaId === DELAYED_ANIME)
    if (delayed) {
        Object.assign(delayed.item, { isDelayed: true, delayUntil: new Date(Date.now() + HOUR).toISOString() })
    }
    // Well above the IDs given here, which are at most 8.
    return { rules, profiles, queue, lastId: 100 }
}

const DELAYED_ANIME = 1022

function firstRules(state: ServerState): Rule[] {
    const { anime } = state.get(sampleLibrary)
    const followed = anime.filter((each) => isInProgress(each) && each.media.status === "RELEASING")
    const ended = anime.find((each) => isInProgress(each) && each.media.status === "FINISHED")
    // An anime that is neither on the user's list nor among their files.
    const unlisted = anime.find(({ media, listEntry }) => !listEntry && !filesOfAnime(state, media.id).length)
    // Varies the settings by position. The fourth rule, with index 3, has a release group but
    // neither a resolution nor a profile, and the fifth is disabled.
    const rules = followed.slice(0, 6).map((each, index) => ({
        ...ruleFor(each),
        enabled: index !== 4,
        releaseGroups: index % 2 ? ["Kitsunebi"] : [],
        resolutions: index % 3 ? ["1080p"] : [],
        ...(index % 2 === 0 && { profileId: 1 }),
    }))
    // IDs are assigned after joining, so they have no gaps even if there is no ended or unlisted
    // anime.
    return [
        ...rules,
        ...(ended ? [ruleFor(ended)] : []),
        ...(unlisted ? [{ ...ruleFor(unlisted), episodeType: "selected" as const, episodeNumbers: [1] }] : []),
    ].map((rule, index) => ({ ...rule, dbId: index + 1 }))
}

/**
 * Contains the defaults, which callers override by spreading it first.
 */
const ruleFor = ({ media }: SampleAnime): Omit<Rule, "dbId"> => ({
    enabled: true,
    mediaId: media.id,
    comparisonTitle: media.title.romaji,
    titleComparisonType: "likely",
    episodeType: "recent",
    episodeNumbers: [],
    destination: `${LIBRARY_FOLDER}/${media.title.romaji}`,
    releaseGroups: [],
    resolutions: [],
})

/**
 * The time is a parameter so that initial items can be older. Later ones get the current time.
 */
export function queueRelease(id: number, rule: Rule, release: Release, createdAt = new Date()): QueuedRelease {
    const { torrent } = release
    const item = {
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
    return { item, release }
}
