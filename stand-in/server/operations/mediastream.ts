import type { SaveMediastreamSettingsRequest } from "@/core/records/mediastream-settings"
import type { Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { mediastreamSettings, saveSettings } from "./streaming-settings"

export const mediastreamOperations: Operations<"MEDIASTREAM"> = {
    GetMediastreamSettings: ({ state }) => state.get(mediastreamSettings),
    SaveMediastreamSettings: (call, { settings }: SaveMediastreamSettingsRequest) =>
        saveSettings(call, mediastreamSettings, settings),
    RequestMediastreamMediaContainer() {
        throw new RequestFailure(404, "The sample library's files hold no video")
    },
    PreloadMediastreamMediaContainer() {},
    MediastreamShutdownTranscodeStream() {},
    MediastreamLocalSubtitles: () => [],
}
