import type { SampleFile } from "../library/local-files"
import { seedOf } from "../library/random"
import { findWork } from "../library/sample-library"
import { libraryFiles, type ServerState, sampleLibrary } from "../server-state"

const USUAL_FILES = 300
/** Number of files in the scan log of a large library. The log then has about 50,000 lines. */
const MAX_FILES = 6250
/** On average, each kind of unusual entry occurs once per this many files. */
const RARE = 11

type Line = { [member: string]: unknown }

interface ScannedFile {
    file: SampleFile
    title: string
    seed: number
}

/** Returns the library scanner's log, with one JSON object per line. */
export function writeScanLog(state: ServerState): string {
    const { scanned } = state.get(libraryFiles)
    const library = state.get(sampleLibrary)
    const isLarge = state.options.librarySize === "large"
    const unmatched = scanned.filter(({ mediaId }) => !mediaId)
    const files = [...unmatched, ...scanned.filter(({ mediaId }) => mediaId)]
        .slice(0, isLarge ? MAX_FILES : USUAL_FILES)
        .map((file) => ({
            file,
            title: findWork(library, "anime", file.mediaId)?.media.title.userPreferred ?? "",
            seed: seedOf(file.path),
        }))
    const lines: Line[] = [
        { level: "info", message: "Scan started", startTime: "21:04:07" },
        ...files.map(describeParsing),
        {
            level: "info",
            context: "MediaFetcher",
            message: "Finished creating media fetcher",
            ms: 812,
            allMediaCount: library.anime.length,
            unknownMediaCount: 3,
        },
        { level: "warn", context: "MediaFetcher", message: "AniList asked to wait", duration: "2s" },
        { level: "info", context: "MediaContainer", message: "Created media container", ms: 41, tokenIndexSize: 1904 },
        ...files.flatMap(describeMatching),
        {
            level: "info",
            context: "Matcher",
            message: "Finished matching process",
            ms: 1532,
            files: files.length,
            unmatched: unmatched.length,
        },
        ...files.filter(({ file }) => file.mediaId).flatMap(describeHydration),
        { level: "info", context: "FileHydrator", message: "Finished metadata hydration", ms: 2210.5 },
    ]
    const completed = { level: "info", message: "Scan completed", count: files.length, ms: 4630 }
    return [...lines, completed].map((line) => JSON.stringify(line)).join("\n")
}

/** Truncates the log and adds invalid lines, as if the server had crashed during the scan. */
export const truncateScanLog = (log: string): string => {
    const lines = log.split("\n")
    const [first = "", second = "", ...rest] = lines
    return [first, "panic: runtime error", "", "null", second.slice(0, 40), ...rest.slice(0, rest.length >> 1)].join(
        "\r\n",
    )
}

const describeParsing = ({ file: { path, name, metadata }, title, seed }: ScannedFile): Line => ({
    level: "trace",
    path,
    filename: name,
    message: "Parsed file",
    parsedData: {
        original: name,
        title: title || name.replace(/\.\w+$/, ""),
        season: seed % RARE ? "" : "2",
        episode: metadata.type === "main" ? String(metadata.episode) : "",
        releaseGroup: "Kitsunebi",
    },
    parsedFolderData: path
        .split("/")
        .slice(3, -1)
        .map((folder) => ({ original: folder, title: folder })),
})

function describeMatching({ file: { name, mediaId }, title, seed }: ScannedFile): Line[] {
    const about = { context: "Matcher", filename: name }
    const score = 8 + (seed % 14)
    const attempts = [
        { ...about, level: "debug", message: "Extracted metadata", season: seed % RARE ? -1 : 2, part: -1, year: 0 },
        {
            ...about,
            level: "debug",
            message: "Found title variations",
            titleVariations: [title || name, `${title || name} 2`],
        },
        { ...about, level: "debug", message: "Found candidates", candidates: 3 },
        ...[score, score - 6].map((total, index) => ({
            ...about,
            level: "trace",
            message: "Comparison",
            id: mediaId || 1001,
            match: index ? "Night Ferry" : title || "Paper Lantern Street",
            score: total,
            titleScore: total - 2,
            baseTitleScore: total - 4,
            seasonPartScore: 2,
            yearScore: 0,
            titles: [
                {
                    IsMain: true,
                    Original: title || "Paper Lantern Street",
                    Season: index + 1,
                    Part: 0,
                    Year: 2019,
                    Normalized: (title || "paper lantern street").toLowerCase(),
                    Tokens: (title || "paper lantern street").toLowerCase().split(" "),
                },
                {
                    IsMain: false,
                    Original: "夜の船",
                    Season: 0,
                    Part: 0,
                    Year: 0,
                    Normalized: "夜の船",
                    Tokens: ["夜の船"],
                },
            ],
        })),
    ]
    if (!mediaId) return [...attempts, { ...about, level: "warn", message: "No match found", score: 6.5 }]
    const result = { ...about, level: "info", id: mediaId, match: title, score }
    if (seed % RARE === 1) return [{ ...result, message: "Matched by rule" }]
    if (seed % RARE === 2) {
        return [
            ...attempts,
            { ...about, level: "warn", message: "No match found", score: 6.5 },
            { ...result, message: "Hook overrode match" },
        ]
    }
    return [...attempts, { ...result, message: "Best match found" }]
}

function describeHydration({ file: { name, mediaId, metadata }, seed }: ScannedFile): Line[] {
    const about = { context: "FileHydrator", filename: name, mediaId }
    const { episode, aniDBEpisode, type } = metadata
    const hydrated = {
        ...about,
        level: "debug",
        message: `File has been marked as ${type}`,
        parsed: { parsedEpisode: String(episode) },
        hydrated: { episode, aniDBEpisode },
        mediaTreeAnalysis: { normalized: seed % RARE !== 3, ...(seed % RARE === 3 && { error: "No tree of sequels" }) },
    }
    if (seed % RARE !== 4) return [hydrated]
    return [{ ...about, level: "error", message: "The episode's metadata could not be fetched" }, hydrated]
}
