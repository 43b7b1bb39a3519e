import { createContext } from "react"
import type { VideoRequester } from "./stream-records"

/** Who counts as the requester of videos that are started inside the provider. */
export const VideoRequesterContext = createContext<VideoRequester>("page")
