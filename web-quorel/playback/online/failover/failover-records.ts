/** Progress of the search for a provider that works. */
export interface ProviderFailoverState {
    /** Provider IDs in the order in which they're tried. */
    providers: string[]
    providerIndex: number
    serverIndex: number
}

/** State or result of a request. Undefined if the page hasn't sent the request. */
export type Answer<Content> = "awaited" | "failed" | Content | undefined

/** State of the page at its last render. */
export interface FailoverPage {
    /** IDs of the providers that can be tried, in order. */
    candidates: string[]
    isDubbed: boolean
    provider: string | null
    server: string | null
    episodeNumber: number | null
    /** The numbers of the provider's episodes. */
    episodes: Answer<number[]>
    /** Names of the servers that offer the episode. */
    servers: Answer<string[]>
    hasStream: boolean
}

export interface PlayerSnapshot {
    /** Total length of the parts that were played, in seconds. */
    played: number
    /** Current position in seconds. */
    time: number
    /** Whether the frame at the current position has loaded. */
    isReady: boolean
    isPaused: boolean
}

export type FailoverEvent =
    | { type: "page"; page: FailoverPage }
    | { type: "try-all" }
    | { type: "cancel" }
    /** The user retries after a failure or after stopping the stream. */
    | { type: "retry" }
    /** The player can't play the stream. */
    | { type: "playback-error"; reason: string }
    /** The player waits for more data. */
    | { type: "stall"; reason: string }
    | { type: "player"; player: PlayerSnapshot }
    /** A repeated search for the episode's videos has finished or failed. */
    | { type: "refreshed"; key: string; hasVideos: boolean }
    /** The time limit in `wait` has expired. */
    | { type: "clock" }

/** What the page must do after an event. */
export type FailoverEffect =
    | { type: "change"; change: PageChange }
    | { type: "show-error"; text: string | null }
    | { type: "refresh"; key: string }
    | { type: "toast"; level: "info" | "warning" | "error"; text: string }
    | { type: "log"; level: "info" | "success" | "warning"; message: string; details: unknown[] }

export interface PageChange {
    provider?: string
    server?: string | null
    episodeNumber?: number
    /** Requests the provider's episode list again. */
    episodes?: "reload"
    /** "restart" loads the stream again, even if its source is the same. */
    stream?: "restart" | "stop"
}
