import { createContext } from "react"
import type { VideoRequester } from "./stream-records"

/** Requester of the videos that components inside this context start. */
export const VideoRequesterContext = createContext<VideoRequester>("page")
