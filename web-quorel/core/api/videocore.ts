import type { Received } from "../records/received"
import { mutation, query } from "./hook-factories"

interface SaveScreenshotRequest {
    /** An absolute path on the server's machine. */
    dir: string
    filename: string
    /** A PNG image. */
    base64Data: string
}

export const useVideoCoreSaveScreenshot = mutation(
    "VIDEOCORE",
    "VideoCoreSaveScreenshot",
).sends<SaveScreenshotRequest>()

/** Loads details about a character by its MyAnimeList ID. */
export const useVideoCoreInSightGetCharacterDetails = query("VIDEOCORE", "VideoCoreInSightGetCharacterDetails").returns<
    Received<{ about: string }>
>()
