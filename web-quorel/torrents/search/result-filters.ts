import type { ParsedTorrentName, TorrentSearchResult } from "@/core/records/torrent"
import { type FoundTorrent, findParsedName } from "./found-torrents"

type NamePart = "subtitles" | "audio_term" | "video_term"

interface ResultFilter {
    label: string
    /** The strings to look for in each part of a torrent's name. One match in any part is enough. */
    finds: { [Part in NamePart]?: string[] }
}

export const RESULT_FILTERS = {
    multiSubs: { label: "Multi Subs", finds: { subtitles: ["multi"] } },
    dubbed: { label: "Dubbed", finds: { subtitles: ["dub"], audio_term: ["dual", "multi"] } },
    videoHevc: { label: "HEVC/H.265", finds: { video_term: ["265", "hevc"] } },
    videoAv1: { label: "AV1", finds: { video_term: ["av1", "vp8"] } },
    audioAac: { label: "AAC", finds: { audio_term: ["aac"] } },
    audioAc3: { label: "AC3/AC-3", finds: { audio_term: ["ac3", "ac-3"] } },
    audioDts: { label: "DTS/DCA", finds: { audio_term: ["dts", "dca"] } },
    audioEac3: { label: "EAC3", finds: { audio_term: ["eac3", "e-ac3", "e-ac-3"] } },
    audioOpus: { label: "Opus/Vorbis", finds: { audio_term: ["opus", "vorbis"] } },
    audioFlac: { label: "FLAC/ALAC", finds: { audio_term: ["flac", "alac"] } },
} satisfies { [name: string]: ResultFilter }

export type ResultFilterName = keyof typeof RESULT_FILTERS

export type TorrentResultFilters = ReadonlySet<ResultFilterName>

/** Returns the torrents that match all filters. Torrents whose names the server hasn't parsed are kept. */
export function filterTorrentResults(
    results: FoundTorrent[],
    names: TorrentSearchResult["torrentMetadata"],
    filters: TorrentResultFilters,
): FoundTorrent[] {
    if (!names || filters.size === 0) return results
    const finds = [...filters].map((name): ResultFilter["finds"] => RESULT_FILTERS[name].finds)
    return results.filter(({ torrent }) => {
        const entry = findParsedName(names, torrent)
        return !entry || finds.every((wanted) => isFound(wanted, entry.metadata))
    })
}

function isFound(finds: ResultFilter["finds"], name: ParsedTorrentName | null | undefined): boolean {
    return Object.entries(finds).some(([part, texts]) =>
        name?.[part as NamePart]?.some((term) => hasOneOf(term, ...texts)),
    )
}

/** Whether the term contains any of the strings, which must be lowercase. Ignores the term's case. */
export function hasOneOf(term: string, ...texts: string[]): boolean {
    const lowerCase = term.toLowerCase()
    return texts.some((text) => lowerCase.includes(text))
}
