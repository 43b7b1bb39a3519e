/** IDs of the sample providers of online streams, by the behavior that they simulate. */
export const ONLINE_PROVIDERS = {
    /** Offers video files on one server, and on another an HLS stream that requires a request header. */
    playing: "night-signal",
    withoutAnswer: "ferry-stream",
    withoutVideos: "canal-nueve",
    /** Friends in a watch party don't have this provider installed. */
    withDeadVideos: "rooftop-antenna",
} as const
