import type { CovenaPlayVideoRequest } from "../records/playback-request"
import { mutation } from "./hook-factories"

/** The server plays a file of its Covena host. */
export const useCovenaPlayVideo = mutation("COVENA", "CovenaPlayVideo").sends<CovenaPlayVideoRequest>()
