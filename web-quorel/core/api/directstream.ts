import type { DirectstreamConvertSubsRequest, DirectstreamPlayLocalFileRequest } from "../records/playback-request"
import { mutation } from "./hook-factories"

/** The server then opens the player over the socket. */
export const useDirectstreamPlayLocalFile = mutation(
    "DIRECTSTREAM",
    "DirectstreamPlayLocalFile",
).sends<DirectstreamPlayLocalFileRequest>()

/** Replies with the text of the converted subtitles. */
export const useDirectstreamConvertSubs = mutation("DIRECTSTREAM", "DirectstreamConvertSubs").sends<
    DirectstreamConvertSubsRequest,
    string
>()
