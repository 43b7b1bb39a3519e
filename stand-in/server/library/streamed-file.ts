import { episodeFiles, type SampleFile } from "./local-files"
import type { SampleAnime } from "./sample-library"

const PATH = /^\/streams\/(\d+)\/(\d+)\//

/** A file out of a torrent. It lies on no disk, so its path says which it is. */
export function streamedFile(anime: SampleAnime, episode: number): SampleFile | undefined {
    const [file] = episodeFiles(anime, episode)
    return file && { ...file, path: `/streams/${anime.media.id}/${episode}/${file.name}` }
}

/** Nothing for the paths of other files. */
export function readStreamedPath(path: string): { mediaId: number; episode: number } | undefined {
    const [, mediaId, episode] = PATH.exec(path) ?? []
    return mediaId ? { mediaId: Number(mediaId), episode: Number(episode) } : undefined
}
