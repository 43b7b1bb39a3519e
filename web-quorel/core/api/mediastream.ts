import type {
    MediastreamMediaContainer,
    RequestMediastreamMediaContainerRequest,
} from "../records/mediastream-container"
import type { MediastreamSettings, SaveMediastreamSettingsRequest } from "../records/mediastream-settings"
import { mutation, query, type Unfinished } from "./hook-factories"
import { loadRecord } from "./load-record"
import { invalidate, success, writeSettingsTo } from "./success-steps"

export const useGetMediastreamSettings = query("MEDIASTREAM", "GetMediastreamSettings").returns<MediastreamSettings>()

export const loadMediastreamSettings = loadRecord(
    "MEDIASTREAM",
    "GetMediastreamSettings",
).returns<MediastreamSettings>()

export const useSaveMediastreamSettings = mutation(
    "MEDIASTREAM",
    "SaveMediastreamSettings",
).sends<SaveMediastreamSettingsRequest>({
    onSuccess: [
        writeSettingsTo("MEDIASTREAM", "GetMediastreamSettings"),
        invalidate("MEDIASTREAM", "GetMediastreamSettings"),
        invalidate("STATUS", "GetStatus"),
        success("Settings saved"),
    ],
})

export const useRequestMediastreamMediaContainer = query("MEDIASTREAM", "RequestMediastreamMediaContainer")
    .sends<Unfinished<RequestMediastreamMediaContainerRequest>>(({ path, streamType }) => [path, streamType])
    .returns<MediastreamMediaContainer>({ gcTime: 0 })

export const useMediastreamShutdownTranscodeStream = mutation(
    "MEDIASTREAM",
    "MediastreamShutdownTranscodeStream",
).sends()
