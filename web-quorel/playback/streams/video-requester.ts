import { createContext } from "react"
import type { VideoRequester } from "./stream-records"

/** Recorded as `requestedBy` for videos that components inside the provider start. */
export const VideoRequesterContext = createContext<VideoRequester>("page")
