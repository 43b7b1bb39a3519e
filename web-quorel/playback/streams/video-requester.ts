import { createContext } from "react"
import type { VideoRequester } from "./stream-records"

/** Who counts as the requester of videos that components inside this context start. */
export const VideoRequesterContext = createContext<VideoRequester>("page")
