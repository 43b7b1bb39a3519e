/** What the sample providers are good for, by their ids. */
export const ONLINE_PROVIDERS = {
    /** Has files on one server and, on another, an HLS stream that asks for a request header. */
    playing: "night-signal",
    withoutAnswer: "ferry-stream",
    withoutVideos: "canal-nueve",
    /** A guest lacks it. */
    withDeadVideos: "rooftop-antenna",
} as const
