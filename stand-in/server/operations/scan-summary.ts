import { groupByMedia, type SampleFile } from "../library/local-files"
import { findWork } from "../library/sample-library"
import type { Operations } from "../operation"
import { libraryFiles, type ServerState, sampleLibrary } from "../server-state"

const DAY = 86_400_000
/** What the first scans of a new library found. */
const FIRST_FINDS = [150, 60]

/** The latest comes last. */
export function scanSummaries(state: ServerState) {
    const { scanned } = state.get(libraryFiles)
    const unmatched = scanned.filter(({ mediaId }) => !mediaId)
    return FIRST_FINDS.filter(() => scanned.length).map((count, index) => {
        const begin = index * (FIRST_FINDS[0] ?? 0)
        const createdAt = new Date(Date.now() - (9 - index * 6) * DAY)
        return summariseScan(state, [...scanned.slice(begin, begin + count), ...unmatched], createdAt)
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
            unmatchedFiles: unmatchedFiles.map((file) =>
                describeFile(file, ["warning", "No media has a title that is close enough"]),
            ),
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
                file.metadata.type === "main"
                    ? ["info", `Taken for episode ${file.metadata.episode}`]
                    : ["warning", `${file.metadata.aniDBEpisode} is not one of the main episodes`],
            ),
        ),
    }
}

const describeFile = (localFile: SampleFile, ...lines: [level: "info" | "warning", message: string][]) => ({
    id: localFile.path,
    localFile,
    logs: lines.map(([level, message], index) => ({ id: `${localFile.path} ${index}`, level, message })),
})

export const scanSummaryOperations: Operations<"SCAN_SUMMARY"> = {
    GetScanSummaries: ({ state }) => state.get(scanSummaries),
}
