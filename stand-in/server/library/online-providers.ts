/** IDs of the sample providers, by what they simulate. */
export const ONLINE_PROVIDERS = {
    /** Offers video files on one server, and on another an HLS stream that requires a request header. */
    playing: "night-signal",
    withoutAnswer: "ferry-stream",
    withoutVideos: "canal-nueve",
    /** Not installed for guests. */
    withDeadVideos: "rooftop-antenna",
} as const
