import type { DirectstreamConvertSubsRequest, DirectstreamPlayLocalFileRequest } from "@/core/records/playback-request"
import { convertSubtitles } from "../library/subtitles"
import type { Operations } from "../operation"
import { readSubtitlesAt } from "./file-streams"
import { findFile } from "./playback-manager"
import { openInPlayer } from "./video-opening"

export const directstreamOperations: Operations<"DIRECTSTREAM"> = {
    DirectstreamPlayLocalFile: (call, { path }: DirectstreamPlayLocalFileRequest) =>
        openInPlayer(call, findFile(call.state, path), "localfile"),
    async DirectstreamConvertSubs({ state }, { url, content, to }: DirectstreamConvertSubsRequest) {
        return convertSubtitles(content || (await readSubtitlesAt(state, url)), to)
    },
}
