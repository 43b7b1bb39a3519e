import { atom } from "jotai"
import { getErrorText } from "../browser/error-text"
import { createLogger } from "../browser/logger"
import { toast } from "../browser/toast"
import { appStore } from "../state/app-store"
import {
    desktopUpdateInstalledAtom,
    desktopUpdateInstallingAtom,
    desktopUpdateModalOpenAtom,
} from "../state/desktop-update"

const log = createLogger("Update")

/** Time in ms without download progress after which an installation fails. */
const LONGEST_SILENCE = 2 * 60_000

/** State of the last update check. `isAvailable` is true if the update feed offers an update. */
export const updateCheckAtom = atom({ isPending: true, isAvailable: false })

interface UpdateDownload {
    stage: "none" | "running" | "complete"
    percent: number
}

export const updateDownloadAtom = atom<UpdateDownload>({ stage: "none", percent: 0 })

/** Set only while an installation is waiting for its download. */
let silenceTimer: ReturnType<typeof setTimeout> | undefined

/** On macOS, updates are installed through the server, not through the update client. */
export const isMac = () => window.desktopBridge?.platform === "darwin"

/** Checks for an update. If one is found, its download starts automatically. */
export async function checkForDesktopUpdate(): Promise<void> {
    if (!window.desktopBridge) return
    appStore.set(updateCheckAtom, (check) => ({ ...check, isPending: true }))
    try {
        const { updateAvailable, updateDownloaded } = await window.desktopBridge.checkForUpdates()
        appStore.set(updateCheckAtom, { isPending: false, isAvailable: updateAvailable })
        // The page may have loaded after the "update-downloaded" event.
        if (updateAvailable && updateDownloaded) completeDownload()
    } catch (error) {
        log.error("Failed to check for updates", error)
        appStore.set(updateCheckAtom, (check) => ({ ...check, isPending: false }))
    }
}

/**
 * Opens the update dialog. If the last check found no update, checks again. `listenToUpdateClient` handles the result.
 */
export function openDesktopUpdate(): void {
    appStore.set(desktopUpdateModalOpenAtom, true)
    if (!appStore.get(updateCheckAtom).isAvailable) window.desktopBridge?.checkForUpdates().catch(() => {})
}

/** Listens to the update client's events. Returns a function that removes the listeners. */
export function listenToUpdateClient(): () => void {
    const bridge = window.desktopBridge
    const removers = [
        bridge?.on("update-available", () => {
            // Handle this event even if automatic update checks are off: the user can also check manually, and the main
            // process checks after every start.
            appStore.set(updateCheckAtom, (check) => ({ ...check, isAvailable: true }))
            // Every check reports the same update again.
            if (isMac() || appStore.get(updateDownloadAtom).stage !== "none") return
            appStore.set(updateDownloadAtom, { stage: "running", percent: 0 })
            toast.info("Update found, downloading...")
        }),
        bridge?.on("download-progress", ({ percent }) => {
            if (isMac()) return
            appStore.set(updateDownloadAtom, { stage: "running", percent: Math.round(percent) })
            if (silenceTimer) awaitDownload()
        }),
        bridge?.on("update-downloaded", () => {
            if (isMac()) return
            // Every check reports the same download again, so replace the previous toast.
            toast.success("Update downloaded and ready to install", { id: "update-downloaded" })
            completeDownload()
        }),
        bridge?.on("update-error", (error) => {
            log.error("Update error", error)
            // Failed update checks also cause this event. Show an error only during a download or installation, because
            // most checks run automatically.
            if (isMac() || !isUpdating()) return
            toast.error(`Update error: ${getFirstLine(error.message)}`)
            giveUpInstallation()
        }),
    ]
    return () => {
        for (const remove of removers) remove?.()
    }
}

/** Installs the update. If it hasn't been downloaded yet, downloads it first. */
export async function installDesktopUpdate(): Promise<void> {
    if (appStore.get(desktopUpdateInstallingAtom)) return
    appStore.set(desktopUpdateInstallingAtom, true)
    if (appStore.get(updateDownloadAtom).stage === "complete") return installDownloadedUpdate()

    toast.info("Downloading update...")
    appStore.set(updateDownloadAtom, { stage: "running", percent: 0 })
    awaitDownload()
    try {
        const check = await window.desktopBridge?.checkForUpdates()
        if (!check?.updateAvailable) throw new Error("There is no update to download.")
        if (check.updateDownloaded) completeDownload()
    } catch (error) {
        failInstallation(error)
    }
}

const isUpdating = () =>
    appStore.get(desktopUpdateInstallingAtom) || appStore.get(updateDownloadAtom).stage === "running"

/** The update client appends response headers and the call stack to its messages. */
const getFirstLine = (text: string) => text.split("\n", 1)[0]

function awaitDownload() {
    clearTimeout(silenceTimer)
    silenceTimer = setTimeout(() => failInstallation(new Error("The download has stopped.")), LONGEST_SILENCE)
}

/** Stops waiting for the download. Returns whether an installation was waiting. */
function endWaiting(): boolean {
    const wasWaiting = silenceTimer !== undefined
    clearTimeout(silenceTimer)
    silenceTimer = undefined
    return wasWaiting
}

function completeDownload() {
    appStore.set(updateDownloadAtom, { stage: "complete", percent: 100 })
    if (endWaiting()) void installDownloadedUpdate()
}

async function installDownloadedUpdate(): Promise<void> {
    try {
        toast.info("Shutting down server...")
        await window.desktopBridge?.killServer().catch((error) => log.error("Failed to kill server", error))
        toast.info("Installing update...")
        await window.desktopBridge?.installUpdate()
        appStore.set(desktopUpdateInstalledAtom, true)
        toast.info("Update installed. Restarting app...")
    } catch (error) {
        failInstallation(error)
    }
}

function failInstallation(error: unknown) {
    log.error("Failed to install update", error)
    // The update client may have already reported this error.
    if (!appStore.get(desktopUpdateInstallingAtom)) return
    toast.error(`Failed to install update: ${getFirstLine(getErrorText(error))}`)
    giveUpInstallation()
}

function giveUpInstallation() {
    endWaiting()
    appStore.set(desktopUpdateInstallingAtom, false)
    appStore.set(updateDownloadAtom, (download) =>
        download.stage === "running" ? { ...download, stage: "none" } : download,
    )
}
