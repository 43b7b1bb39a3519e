import type { ParsedTorrentName } from "@/core/records/torrent"
import { hasOneOf } from "./result-filters"

/** Returns the video, audio and subtitle terms in a torrent's name, without duplicates and ready for display. */
export function readTorrentTerms(name: ParsedTorrentName) {
    const languages = unique(name.language)
    const video = unique(name.video_term)
    const audio = unique(name.audio_term)
    const subtitles = name.subtitles ?? []
    const isHevcNamed = video.some((term) => term.toLowerCase() === "hevc")
    const hasSeveralTracks = (term: string) => hasOneOf(term, "dual", "multi")
    return {
        /** Empty if there is only one language, because that isn't worth showing. */
        languages: languages.length > 1 ? languages : [],
        video: video.filter((term) => !isHevcNamed || !term.includes("265")),
        audio: audio.filter((term) => !hasSeveralTracks(term)),
        audioTracks: unique(
            audio
                .filter(hasSeveralTracks)
                .map((term) => (hasOneOf(term, "dual") ? "Original + Dub" : toTitleCase(term))),
        ),
        isDubbed: subtitles.some((term) => hasOneOf(term, "dub")),
        hasMultiSubs: subtitles.some((term) => hasOneOf(term, "multi")),
    }
}

function unique(texts: string[] | null | undefined): string[] {
    return [...new Set(texts)]
}

function toTitleCase(text: string): string {
    return text.toLowerCase().replace(/(^|\s)\S/g, (start) => start.toUpperCase())
}
