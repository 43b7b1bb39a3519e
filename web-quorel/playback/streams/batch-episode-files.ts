import type { BatchEpisodeFiles } from "@/core/records/torrent"

export interface RequestedEpisode {
    episodeNumber: number
    aniDBEpisode: string
}

interface FoundFile {
    fileIndex?: number
    batchEpisodeFiles?: BatchEpisodeFiles
}

type BatchFile = NonNullable<NonNullable<BatchEpisodeFiles["files"]>[number]>

/** Finds an episode's file in a batch torrent, whether its files are numbered per season or across the whole series. */
export function findBatchEpisodeFile(
    batchFiles: BatchEpisodeFiles | null | undefined,
    episodeNumber: number,
    aniDBEpisode: string,
): FoundFile {
    if (!batchFiles) return {}
    const current = batchFiles.files?.find(({ index }) => (index ?? 0) === (batchFiles.current ?? 0))
    const file =
        batchFiles.currentAniDBEpisode === aniDBEpisode
            ? current
            : findByNumber(batchFiles, current?.episodeNumber, episodeNumber)
    return file ? moveTo(file, batchFiles, { episodeNumber, aniDBEpisode }) : { batchEpisodeFiles: batchFiles }
}

function findByNumber({ files, currentEpisodeNumber }: BatchEpisodeFiles, playing: unknown, wanted: number) {
    if (typeof playing !== "number" || !playing) return undefined
    const number = playing + wanted - (currentEpisodeNumber ?? 0)
    return files?.find((file) => file.episodeNumber === number)
}

/** Like `findBatchEpisodeFile`, for debrid services. Their files are assumed to be in episode order. */
export function findDebridBatchFile(
    batchFiles: BatchEpisodeFiles | null | undefined,
    { episodeNumber, aniDBEpisode }: RequestedEpisode,
): FoundFile {
    const { files, current, currentEpisodeNumber, currentAniDBEpisode } = batchFiles ?? {}
    const distance = currentAniDBEpisode === aniDBEpisode ? 0 : episodeNumber - (currentEpisodeNumber ?? 0)
    const file = files?.find(({ index }) => (index ?? 0) === (current ?? 0) + distance)
    return file && batchFiles ? moveTo(file, batchFiles, { episodeNumber, aniDBEpisode }) : {}
}

function moveTo(file: BatchFile, batchFiles: BatchEpisodeFiles, episode: RequestedEpisode): FoundFile {
    return {
        fileIndex: file.index ?? 0,
        batchEpisodeFiles: {
            ...batchFiles,
            current: file.index ?? 0,
            currentEpisodeNumber: episode.episodeNumber,
            currentAniDBEpisode: episode.aniDBEpisode,
        },
    }
}
