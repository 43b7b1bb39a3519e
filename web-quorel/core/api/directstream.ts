import type { DirectstreamConvertSubsRequest, DirectstreamPlayLocalFileRequest } from "../records/playback-request"
import { mutation } from "./hook-factories"

/** Makes the server send an event that opens the player. */
export const useDirectstreamPlayLocalFile = mutation(
    "DIRECTSTREAM",
    "DirectstreamPlayLocalFile",
).sends<DirectstreamPlayLocalFileRequest>()

/** Returns the subtitles as text in the requested format. */
export const useDirectstreamConvertSubs = mutation("DIRECTSTREAM", "DirectstreamConvertSubs").sends<
    DirectstreamConvertSubsRequest,
    string
>()
