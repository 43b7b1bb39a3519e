import type { DirectstreamConvertSubsRequest, DirectstreamPlayLocalFileRequest } from "@/core/records/playback-request"
import { convertSubtitles } from "../library/subtitles"
import type { Operations } from "../operation"
import { findFile } from "./playback-manager"

export const directstreamOperations: Operations<"DIRECTSTREAM"> = {
    DirectstreamPlayLocalFile({ state, push }, { path }: DirectstreamPlayLocalFileRequest) {
        const { name } = findFile(state, path)
        push("native-player", { type: "open-and-await", payload: `Loading ${name}...` })
        const reason = "The sample library's files hold no video"
        setTimeout(push, 1000, "native-player", { type: "abort-open", payload: reason }).unref()
    },
    async DirectstreamConvertSubs(_, { url, content, to }: DirectstreamConvertSubsRequest) {
        return convertSubtitles(content || (await (await fetch(url)).text()), to)
    },
}
