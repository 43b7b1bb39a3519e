import { app } from "electron"
import type { AppUpdater, UpdateInfo as FeedEntry } from "electron-updater"
import type { UpdateCheck, UpdateInfo } from "../src/channels"
import { tellPage } from "./ipc-channels"
import { createScopedLogger, formatError, mainLog } from "./log"
import { state } from "./process-state"
import { stopServer } from "./stop-server"
import { chooseUpdateFeed } from "./update-feed"

const log = createScopedLogger("Updater")

/** The update client. Absent when there is no feed to follow. */
let updater: AppUpdater | undefined

export async function followUpdateFeed() {
    const feed = await chooseUpdateFeed(state.quorelSettings.updateChannel)
    // The update client does nothing for an application that is not packaged.
    if (!feed || !app.isPackaged) return

    const { autoUpdater } = await import("electron-updater")
    autoUpdater.logger = mainLog
    // The channel belongs to the feed: set on the client itself, it would also allow older versions.
    autoUpdater.setFeedURL({ provider: "generic", url: feed.url, channel: "latest" })
    autoUpdater.allowPrerelease = feed.allowPrerelease
    autoUpdater.autoDownload = true
    autoUpdater.autoInstallOnAppQuit = true
    // What a web installer fetches may carry no signature.
    autoUpdater.disableWebInstaller = true
    reportEvents(autoUpdater)
    updater = autoUpdater
}

function reportEvents(client: AppUpdater) {
    client.on("checking-for-update", () => log.info("Checking for update"))
    client.on("update-available", (update) => {
        log.info("Update available", update)
        tellPage(state.mainWindow, "update-available", toUpdateInfo(update))
    })
    client.on("update-not-available", (update) => log.info("Update not available", update))
    client.on("download-progress", ({ percent, bytesPerSecond, transferred, total }) => {
        log.info("Download progress", `${percent.toFixed(1)}%`)
        tellPage(state.mainWindow, "download-progress", { percent, bytesPerSecond, transferred, total })
    })
    client.on("update-downloaded", (update) => {
        log.info("Update downloaded", update)
        state.updateDownloaded = true
        tellPage(state.mainWindow, "update-downloaded", toUpdateInfo(update))
    })
    client.on("error", (error: NodeJS.ErrnoException) => {
        log.error("Auto-updater error", formatError(error))
        const { code = "unknown", message, stack } = error
        tellPage(state.mainWindow, "update-error", { code, message, stack })
    })
}

const toUpdateInfo = ({ version, releaseDate, files }: FeedEntry): UpdateInfo => ({ version, releaseDate, files })

/** Looks for an update, downloads it and tells the user when it is ready. Failures come as events. */
export async function checkForUpdatesAndNotify() {
    await updater?.checkForUpdatesAndNotify().catch(() => {})
}

/** What a page asks. An update that is found here is also downloaded. */
export async function checkForUpdates(): Promise<UpdateCheck> {
    log.info("Manual update check requested")
    try {
        const check = await updater?.checkForUpdates()
        check?.downloadPromise?.catch(() => {})
        // The client also describes the latest release when it is the one that runs.
        const updateInfo = check?.isUpdateAvailable ? toUpdateInfo(check.updateInfo) : undefined
        return { updateAvailable: !!updateInfo, updateInfo, updateDownloaded: state.updateDownloaded }
    } catch (error) {
        log.error("Manual update check failed", formatError(error))
        throw error
    }
}

let installation: Promise<true> | undefined

/**
 * Ends the application, which starts again in its new version. A page that was loaded anew meanwhile may ask again: on
 * Linux, a second installation would delete what the first has put in place.
 */
export function installUpdate(): Promise<true> {
    installation ??= install().catch((error) => {
        installation = undefined
        state.isInstallingUpdate = false
        log.error("Update installation failed", formatError(error))
        throw error
    })
    return installation
}

async function install(): Promise<true> {
    if (!state.updateDownloaded || !updater) {
        log.info("Install requested before download completed; starting download")
        await updater?.checkForUpdatesAndNotify()
        throw new Error("Update download initiated. Please wait for download to complete.")
    }
    log.info("Installing update")
    state.isInstallingUpdate = true
    // A new version that starts at once needs the port.
    await stopServer("shutdown")
    quitAndInstall(updater)
    // Where the new version starts at once, it would find this one and leave.
    app.releaseSingleInstanceLock()
    return true
}

/** An installer that could not be started is an event to the update client, not a failure of the call. */
function quitAndInstall(client: AppUpdater) {
    let failure: Error | undefined
    const note = (error: Error) => {
        failure = error
    }
    client.on("error", note)
    client.quitAndInstall(false, true)
    client.off("error", note)
    if (failure) throw failure
}
