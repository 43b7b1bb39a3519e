import { episodeFiles, type SampleFile } from "./local-files"
import type { SampleAnime } from "./sample-library"

const PATH = /^\/streams\/(\d+)\/(\d+)\//

/**
 * Returns the file of an episode in a torrent. Its path contains the media ID and the episode, which `readStreamedPath`
 * reads.
 */
export function streamedFile(anime: SampleAnime, episode: number): SampleFile | undefined {
    const [file] = episodeFiles(anime, episode)
    return file && { ...file, path: `/streams/${anime.media.id}/${episode}/${file.name}` }
}

/** Returns undefined if the path isn't that of an episode in a torrent. */
export function readStreamedPath(path: string): { mediaId: number; episode: number } | undefined {
    const [, mediaId, episode] = PATH.exec(path) ?? []
    return mediaId ? { mediaId: Number(mediaId), episode: Number(episode) } : undefined
}
