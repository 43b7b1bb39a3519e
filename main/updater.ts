import { app } from "electron"
import type { AppUpdater, UpdateInfo as FeedEntry } from "electron-updater"
import type { UpdateCheck, UpdateInfo } from "../src/channels"
import { sendToPage } from "./ipc-channels"
import { createScopedLogger, formatError, mainLog } from "./log"
import { state } from "./process-state"
import { stopServer } from "./stop-server"
import { chooseUpdateFeed } from "./update-feed"

const log = createScopedLogger("Updater")

/** Undefined if there is no update feed, or if the application isn't packaged. */
let updater: AppUpdater | undefined

export async function followUpdateFeed() {
    const feed = await chooseUpdateFeed(state.quorelSettings.updateChannel)
    // electron-updater does nothing in an unpackaged application.
    if (!feed || !app.isPackaged) return

    const { autoUpdater } = await import("electron-updater")
    autoUpdater.logger = mainLog
    // Set the channel here and not with `autoUpdater.channel`, which would also allow downgrades.
    autoUpdater.setFeedURL({ provider: "generic", url: feed.url, channel: "latest" })
    autoUpdater.allowPrerelease = feed.allowPrerelease
    autoUpdater.autoDownload = true
    autoUpdater.autoInstallOnAppQuit = true
    // Web installers may download files without verifying a signature.
    autoUpdater.disableWebInstaller = true
    reportEvents(autoUpdater)
    updater = autoUpdater
}

function reportEvents(client: AppUpdater) {
    client.on("checking-for-update", () => log.info("Checking for update"))
    client.on("update-available", (update) => {
        log.info("Update available", update)
        sendToPage(state.mainWindow, "update-available", toUpdateInfo(update))
    })
    client.on("update-not-available", (update) => log.info("Update not available", update))
    client.on("download-progress", ({ percent, bytesPerSecond, transferred, total }) => {
        log.info("Download progress", `${percent.toFixed(1)}%`)
        sendToPage(state.mainWindow, "download-progress", { percent, bytesPerSecond, transferred, total })
    })
    client.on("update-downloaded", (update) => {
        log.info("Update downloaded", update)
        state.updateDownloaded = true
        sendToPage(state.mainWindow, "update-downloaded", toUpdateInfo(update))
    })
    client.on("error", (error: NodeJS.ErrnoException) => {
        log.error("Auto-updater error", formatError(error))
        const { code = "unknown", message, stack } = error
        sendToPage(state.mainWindow, "update-error", { code, message, stack })
    })
}

const toUpdateInfo = ({ version, releaseDate, files }: FeedEntry): UpdateInfo => ({ version, releaseDate, files })

/** Checks for an update, downloads it and notifies the user when it's ready. Errors are reported as events. */
export async function checkForUpdatesAndNotify() {
    await updater?.checkForUpdatesAndNotify().catch(() => {})
}

/** Handles a page's request to check for updates. An available update is also downloaded. */
export async function checkForUpdates(): Promise<UpdateCheck> {
    log.info("Manual update check requested")
    try {
        const check = await updater?.checkForUpdates()
        check?.downloadPromise?.catch(() => {})
        // `updateInfo` is also set if the latest release is already running.
        const updateInfo = check?.isUpdateAvailable ? toUpdateInfo(check.updateInfo) : undefined
        return { updateAvailable: !!updateInfo, updateInfo, updateDownloaded: state.updateDownloaded }
    } catch (error) {
        log.error("Manual update check failed", formatError(error))
        throw error
    }
}

let installation: Promise<true> | undefined

/**
 * Installs the downloaded update and restarts the application. Repeated requests share one installation, because on
 * Linux, a second one could delete the files that the first has installed.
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
    // Stop the server first, because the new version may start immediately and need the server's port.
    await stopServer("shutdown")
    quitAndInstall(updater)
    // Release the lock; otherwise a new version that starts immediately would find this instance and exit.
    app.releaseSingleInstanceLock()
    return true
}

/**
 * Quits the application and installs the update. Throws if the installer couldn't be started, which electron-updater
 * only reports as an event.
 */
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
