import { groupByMedia, type SampleFile } from "../library/local-files"
import { seedOf } from "../library/random"
import { findWork } from "../library/sample-library"
import type { Operations } from "../operation"
import { libraryFiles, type ServerState, sampleLibrary } from "../server-state"

const DAY = 86_400_000
/**
 * Number of files in each initial scan summary. `scanSummaries` also adds unmatched files, and those of anime that
 * aren't in the user's lists.
 */
const FIRST_FINDS = [150, 60]

type LogLine = [level: "info" | "warning" | "error", message: string]

const NO_MATCH: LogLine = ["warning", "No media has a title that is close enough"]
const PANIC: LogLine = [
    "error",
    "PANIC: index 2 is out of range\n\nat compareTitles (matcher:212)\nat matchFile (matcher:96)\nat scan (scanner:88)",
]
const NO_METADATA: LogLine = ["error", "The episode's metadata could not be fetched: no answer within 10 seconds"]
/** On average, one file out of this many has no metadata. */
const NO_METADATA_RATE = 12

/** Returns the initial scan summaries, oldest first. */
export function scanSummaries(state: ServerState) {
    const { scanned } = state.get(libraryFiles)
    const { anime } = state.get(sampleLibrary)
    const listed = new Set(anime.flatMap(({ media, listEntry }) => (listEntry ? media.id : [])))
    const strays = scanned.filter(({ mediaId }) => !listed.has(mediaId))
    return FIRST_FINDS.filter(() => scanned.length).map((count, index) => {
        const begin = index * (FIRST_FINDS[0] ?? 0)
        const createdAt = new Date(Date.now() - (9 - index * 6) * DAY)
        return summariseScan(state, [...scanned.slice(begin, begin + count), ...strays], createdAt)
    })
}

export function summariseScan(state: ServerState, files: SampleFile[], createdAt = new Date()) {
    const groups = groupByMedia(files)
    const unmatchedFiles = groups.get(0) ?? []
    groups.delete(0)
    return {
        createdAt: createdAt.toISOString(),
        scanSummary: {
            id: String(createdAt.getTime()),
            groups: [...groups].map(([mediaId, matched]) => describeGroup(state, mediaId, matched)),
            unmatchedFiles: unmatchedFiles.map((file, index) => describeFile(file, index ? NO_MATCH : PANIC)),
        },
    }
}

function describeGroup(state: ServerState, mediaId: number, files: SampleFile[]) {
    const work = findWork(state.get(sampleLibrary), "anime", mediaId)
    const title = work?.media.title.userPreferred ?? ""
    return {
        id: String(mediaId),
        mediaId,
        mediaTitle: title,
        mediaImage: work?.media.coverImage.large,
        mediaIsInCollection: Boolean(work?.listEntry),
        files: files.map((file) =>
            describeFile(
                file,
                ["info", `Matched to "${title}"`],
                ...(seedOf(file.path) % NO_METADATA_RATE ? [] : [NO_METADATA]),
                file.metadata.type === "main"
                    ? ["info", `Taken for episode ${file.metadata.episode}`]
                    : ["warning", `${file.metadata.aniDBEpisode} is not one of the main episodes`],
            ),
        ),
    }
}

const describeFile = (localFile: SampleFile, ...lines: LogLine[]) => ({
    id: localFile.path,
    localFile,
    logs: lines.map(([level, message], index) => ({ id: `${localFile.path} ${index}`, level, message })),
})

export const scanSummaryOperations: Operations<"SCAN_SUMMARY"> = {
    GetScanSummaries: ({ state }) => state.get(scanSummaries),
}
