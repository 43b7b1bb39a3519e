import type {
    AutoSelectProfile,
    SaveAutoSelectProfileRequest,
    TorrentSearchResult,
    TorrentSearchVariables,
} from "@/core/records/torrent"
import { hasWords } from "../library/media-search"
import { titleDistance } from "../library/odd-releases"
import { findReleases, type Release } from "../library/releases"
import { airedEpisodes, episodesOf, type SampleAnime } from "../library/sample-library"
import { SPECIAL_ANIME } from "../library/special-anime"
import type { Operations } from "../operation"
import type { ServerState } from "../server-state"
import { episodeDescriber, findAnime, mainEpisode } from "./anime"
import { findProvider } from "./installed-extensions"
import { debridSettings } from "./streaming-settings"

/** Number of latest episodes that a simple search includes. */
const LATEST_EPISODES = 6
/** Maximum number of results. Searches for `SPECIAL_ANIME.withManyReleases` reach it. */
const MAX_RESULTS = 500

/** Previous searches for `SPECIAL_ANIME.withLateReleases`. Only a repeated search finds its torrents. */
const earlierSearches = () => new Set<string>()

function isTooEarly(state: ServerState, variables: TorrentSearchVariables): boolean {
    if (variables.media.id !== SPECIAL_ANIME.withLateReleases) return false
    const searches = state.get(earlierSearches)
    const search = JSON.stringify({ ...variables, media: undefined })
    const isFirst = !searches.has(search)
    searches.add(search)
    return isFirst
}

function search(state: ServerState, variables: TorrentSearchVariables): TorrentSearchResult {
    const anime = findAnime(state, Number(variables.media.id))
    const providers = variables.provider.split(",").map((id) => findProvider(state, "anime-torrent-provider", id))
    const isSmart = variables.type === "smart"
    const found = isTooEarly(state, variables)
        ? []
        : providers
              .flatMap(({ id }) => (isSmart ? searchEpisode : searchByWords)(anime, id, variables))
              .filter(({ torrent }) => matchesWords(anime, torrent.name, variables.query))
              .filter(createDuplicateFilter())
              .slice(0, MAX_RESULTS)
    const describe = episodeDescriber(state, anime)
    const torrents = found.map(({ torrent }) => torrent)
    return {
        torrents: isSmart ? [] : torrents,
        previews: isSmart
            ? found.map(({ torrent, first }) => ({
                  torrent,
                  ...(!torrent.isBatch && { episode: describe(mainEpisode(first)) }),
              }))
            : [],
        torrentMetadata: Object.fromEntries(
            found.flatMap(({ torrent, metadata }) => {
                const distance = titleDistance(torrent)
                return distance === undefined ? [] : [[torrent.infoHash, { distance, metadata }]]
            }),
        ),
        animeMetadata: {
            episodes: Object.fromEntries(
                episodesOf(anime).map(({ number, image }) => [
                    number,
                    { episodeNumber: number, absoluteEpisodeNumber: number, image },
                ]),
            ),
        },
        debridInstantAvailability: readAvailability(state, torrents),
        includedSpecialProviders: [],
    }
}

/** Returns a filter that removes duplicates, because providers have many torrents in common. */
function createDuplicateFilter() {
    const known = new Set<string>()
    return ({ torrent: { infoHash } }: Release) => known.size < known.add(infoHash).size
}

function searchEpisode(anime: SampleAnime, provider: string, variables: TorrentSearchVariables): Release[] {
    const { batch, episodeNumber, resolution, bestRelease } = variables
    return findReleases(anime, provider, batch ? undefined : episodeNumber).filter(
        ({ torrent }) =>
            (!resolution || torrent.resolution === `${resolution}p`) && (!bestRelease || torrent.isBestRelease),
    )
}

function searchByWords(anime: SampleAnime, provider: string): Release[] {
    const latest = airedEpisodes(anime.media)
    const numbers = Array.from({ length: Math.min(LATEST_EPISODES, latest) }, (_, index) => latest - index)
    return [undefined, ...numbers]
        .flatMap((episode) => findReleases(anime, provider, episode))
        .sort((one, other) => other.torrent.date.localeCompare(one.torrent.date))
}

const matchesWords = ({ media }: SampleAnime, name: string, query: string) =>
    query
        .split(/\s+/)
        .every((word) => !word || name.toLowerCase().includes(word.toLowerCase()) || hasWords(media, word))

/** Popular torrents are instantly available from the debrid service. */
function readAvailability(state: ServerState, torrents: Release["torrent"][]) {
    const { enabled } = state.get(debridSettings)
    return Object.fromEntries(
        torrents.filter(({ seeders }) => enabled && seeders > 120).map(({ infoHash }) => [infoHash, {}]),
    )
}

const autoSelect = () => ({ profile: undefined as AutoSelectProfile | undefined })

export const torrentSearchOperations: Operations<"TORRENT_SEARCH"> = {
    SearchTorrent: ({ state }, variables: TorrentSearchVariables) => search(state, variables),
    GetAutoSelectProfile: ({ state }) => state.get(autoSelect).profile,
    SaveAutoSelectProfile({ state }, { profile }: SaveAutoSelectProfileRequest) {
        state.get(autoSelect).profile = { ...profile, dbId: 1 }
    },
    DeleteAutoSelectProfile({ state }) {
        state.get(autoSelect).profile = undefined
    },
}
