import type { ParsedTorrentName } from "@/core/records/torrent"

type TorrentName = ParsedTorrentName | null | undefined

/** Returns a title for a torrent that isn't marked as a batch and whose episode title is unknown. */
export function getTorrentTitle(name: TorrentName): string | undefined {
    if (!name) return undefined
    const episodes = name.episode_number ?? []
    if (episodes.length === 0) return "Batch"
    if (episodes.length === 1) return `Episode ${toInteger(episodes[0])}`
    return name.formatted_title ?? undefined
}

/** Returns a title for a torrent with several episodes. */
export function getBatchTitle(name: TorrentName): string {
    const { part_number: parts, season_number: seasons, episode_number: episodes } = name ?? {}
    if (isSeveral(parts)) return nameRange("Part", parts)
    if (isSeveral(seasons)) return nameRange("Season", seasons)
    const season = seasons?.length === 1 ? `Season ${toInteger(seasons[0])}` : undefined
    if (!isSeveral(episodes)) return season ?? "Batch"
    const range = `Episodes ${toInteger(episodes[0])} to ${toInteger(episodes.at(-1))}`
    return season ? `${range} (${season})` : range
}

function nameRange(word: string, texts: string[]): string {
    const numbers = texts.map(toInteger)
    const first = numbers[0] as number
    const last = numbers.at(-1) as number
    if (first === last) return `${word} ${first}`
    if (last === first + 1 && new Set(numbers).size === 2) return `${word} ${first} and ${last}`
    return `${word}s ${first} to ${last}`
}

function isSeveral(texts: string[] | null | undefined): texts is [string, string, ...string[]] {
    return !!texts && texts.length > 1
}

function toInteger(text: string | undefined): number {
    return Number.parseInt(text ?? "", 10)
}
