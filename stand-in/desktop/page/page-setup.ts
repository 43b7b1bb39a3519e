export interface PageSetup {
    /** The names under which this page and the main process reach each other. */
    outbox: string
    inbox: string
    /** What the page takes for the system's name. */
    platform: string
    /** The bridge script's arguments. */
    argv: string[]
    /** The file name of the bridge script among the modules. */
    bridgeScript: string
    webviewTag: boolean
}
