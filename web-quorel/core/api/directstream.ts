import type { DirectstreamConvertSubsRequest, DirectstreamPlayLocalFileRequest } from "../records/playback-request"
import { mutation } from "./hook-factories"

/** The server then sends an event that opens the player. */
export const useDirectstreamPlayLocalFile = mutation(
    "DIRECTSTREAM",
    "DirectstreamPlayLocalFile",
).sends<DirectstreamPlayLocalFileRequest>()

/** Returns the converted subtitles as text. */
export const useDirectstreamConvertSubs = mutation("DIRECTSTREAM", "DirectstreamConvertSubs").sends<
    DirectstreamConvertSubsRequest,
    string
>()
