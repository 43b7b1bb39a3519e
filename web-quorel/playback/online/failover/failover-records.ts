/** A trial of all providers: where it is. */
export interface ProviderFailoverState {
    /** Their ids, in the order of the trial. */
    providers: string[]
    providerIndex: number
    serverIndex: number
}

/** What the page knows of something that it asks for; nothing while it doesn't ask. */
export type Answer<Content> = "awaited" | "failed" | Content | undefined

/** The page as it was last drawn. */
export interface FailoverPage {
    /** The ids of the providers that can be tried, in order. */
    candidates: string[]
    isDubbed: boolean
    provider: string | null
    server: string | null
    episodeNumber: number | null
    /** The numbers of the provider's episodes. */
    episodes: Answer<number[]>
    /** Where the episode lies. */
    servers: Answer<string[]>
    hasStream: boolean
}

export interface PlayerLook {
    /** Seconds, wherever in the film they lie. */
    played: number
    /** Where it is, in seconds. */
    time: number
    /** There is a picture. */
    isReady: boolean
    isPaused: boolean
}

export type FailoverEvent =
    | { type: "page"; page: FailoverPage }
    | { type: "try-all" }
    | { type: "cancel" }
    /** What has failed or was ended is to play after all. */
    | { type: "retry" }
    /** The player has given up. */
    | { type: "playback-error"; reason: string }
    /** The player waits for more of the film. */
    | { type: "stall"; reason: string }
    | { type: "player"; player: PlayerLook }
    /** The provider has looked again. */
    | { type: "refreshed"; key: string; hasVideos: boolean }
    /** Time has passed. */
    | { type: "clock" }

/** What the page is to do. */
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
    /** Asks the provider for its episodes again. */
    episodes?: "reload"
    /** "restart" loads the stream anew, also the same one. */
    stream?: "restart" | "stop"
}
