export interface PageSetup {
    /** Names of the global functions through which the page sends and receives messages. */
    outbox: string
    inbox: string
    /** `process.platform` as the preload script sees it. */
    platform: string
    /** `process.argv` as the preload script sees it. */
    argv: string[]
    /** The preload script's key among the modules passed to `startPage`. */
    bridgeScript: string
    webviewTag: boolean
}
