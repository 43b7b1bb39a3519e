import { ODD_GROUPS_PROVIDER, SPECIAL_RELEASE_GROUPS, TITLE_DISTANCES_PROVIDER } from "./odd-releases"
import { Random, seedOf } from "./random"
import { SPECIAL_ANIME } from "./special-anime"

export interface ReleaseGroup {
    name: string
    /** From highest to lowest. */
    resolutions: string[]
    video: string[]
    audio: string[]
    subtitles: string[]
    language: string[]
    /** Factor for the number of seeders of the group's releases. */
    popularity: number
}

const GROUPS: ReleaseGroup[] = [
    {
        name: "Kitsunebi",
        resolutions: ["1080p", "720p", "480p"],
        video: ["H.264"],
        audio: ["AAC"],
        subtitles: ["Multi-Subs"],
        language: ["English", "Spanish", "French"],
        popularity: 1,
    },
    {
        name: "Late Train",
        resolutions: ["1080p", "720p"],
        video: ["HEVC", "10bit"],
        audio: ["AAC"],
        subtitles: [],
        language: ["English"],
        popularity: 0.7,
    },
    {
        name: "Paper Lantern",
        resolutions: ["2160p", "1080p"],
        video: ["AV1", "10bit"],
        audio: ["Opus"],
        subtitles: ["Multi-Subs"],
        language: ["English", "German"],
        popularity: 0.35,
    },
    {
        name: "Amadare",
        resolutions: ["1080p"],
        video: ["HEVC"],
        audio: ["FLAC", "Dual-Audio"],
        subtitles: [],
        language: ["English", "Japanese"],
        popularity: 0.5,
    },
]

/** Groups whose releases have almost no seeders, so that automatic selection prefers other releases. */
const ODD: ReleaseGroup[] = Object.values(SPECIAL_RELEASE_GROUPS).map((name) => ({
    name,
    resolutions: ["1080p"],
    video: ["HEVC"],
    audio: ["AAC"],
    subtitles: [],
    language: ["English"],
    popularity: name === SPECIAL_RELEASE_GROUPS.withoutSeeders ? 0 : 0.001,
}))

/** Returns so many groups that a search can't return all releases of an episode. */
function crowd(): ReleaseGroup[] {
    const firsts = "Amber Brass Cedar Drizzle Ember Ferry Granite Harbour Indigo Juniper Kettle Lagoon Marble".split(
        " ",
    )
    const seconds = "Anchor Bridge Crane Dial Engine Feather Gate Heron Island Junction Kite Ladder Magpie".split(" ")
    return firsts.flatMap((first) =>
        seconds.map((second, index) => ({
            ...(GROUPS[index % GROUPS.length] as ReleaseGroup),
            name: `${first} ${second}`,
            resolutions: ["1080p", "720p", "480p"],
            popularity: 0.1,
        })),
    )
}

/** Returns the groups whose releases a provider has for an anime. */
export function groupsAt(provider: string, mediaId: number): ReleaseGroup[] {
    if (mediaId === SPECIAL_ANIME.withManyReleases) return crowd()
    if (provider === TITLE_DISTANCES_PROVIDER) return GROUPS
    const groups = GROUPS.filter(({ name }) => new Random(seedOf(`${provider} ${name} ${mediaId}`)).chance(0.85))
    return provider === ODD_GROUPS_PROVIDER ? [...groups, ...ODD] : groups
}
