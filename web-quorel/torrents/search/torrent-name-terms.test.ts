/*
 * Checks which terms `readTorrentTerms` derives from parsed torrent names, with a table row for
 * each case.
 */
import { expect, test } from "vitest"
import type { ParsedTorrentName } from "@/core/records/torrent"
import { readTorrentTerms } from "./torrent-name-terms"

type Terms = ReturnType<typeof readTorrentTerms>

// Each row lists only the terms it is about, because `toMatchObject` ignores other properties.
// Arrays still have to match in full, so the first row also proves that "x265" is dropped next to
// "HEVC".
test.each<[ParsedTorrentName, Partial<Terms>]>([
    [{ video_term: ["x265", "HEVC", "10bit"] }, { video: ["HEVC", "10bit"] }],
    [{ video_term: ["x265"] }, { video: ["x265"] }],
    [{ audio_term: ["FLAC", "Dual-Audio"] }, { audio: ["FLAC"], audioTracks: ["Original + Dub"] }],
    [{ audio_term: ["multi audio"] }, { audio: [], audioTracks: ["Multi Audio"] }],
    [{ language: ["Japanese", "Japanese"] }, { languages: [] }],
    [{ language: ["Japanese", "English"] }, { languages: ["Japanese", "English"] }],
    [{ subtitles: ["Multi-Subs", "English Dub"] }, { isDubbed: true, hasMultiSubs: true }],
])("extracts the terms of %j", (name, terms) => {
    expect(readTorrentTerms(name)).toMatchObject(terms)
})
