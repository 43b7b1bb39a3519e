import type {
    MediastreamMediaContainer,
    RequestMediastreamMediaContainerRequest,
} from "../records/mediastream-container"
import type { MediastreamSettings } from "../records/mediastream-settings"
import { mutation, query, type Unfinished } from "./hook-factories"

export const useGetMediastreamSettings = query("MEDIASTREAM", "GetMediastreamSettings").returns<MediastreamSettings>()

/** The result never becomes stale, because another request would restart the video. */
export const useRequestMediastreamMediaContainer = query("MEDIASTREAM", "RequestMediastreamMediaContainer")
    .sends<Unfinished<RequestMediastreamMediaContainerRequest>>(({ path, streamType }) => [path, streamType])
    .returns<MediastreamMediaContainer>({ gcTime: 0, staleTime: Number.POSITIVE_INFINITY })

export const useMediastreamShutdownTranscodeStream = mutation(
    "MEDIASTREAM",
    "MediastreamShutdownTranscodeStream",
).sends()
