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

/** A download that stays silent for so long has died. */
const LONGEST_SILENCE = 2 * 60_000

/** Whether the update feed already offers the release. */
export const updateCheckAtom = atom({ isPending: true, isAvailable: false })

interface UpdateDownload {
    stage: "none" | "running" | "complete"
    percent: number
}

export const updateDownloadAtom = atom<UpdateDownload>({ stage: "none", percent: 0 })

/** There is one exactly while an installation waits for its download. */
let silenceTimer: ReturnType<typeof setTimeout> | undefined

/** On macOS the server does all this. */
export const isMac = () => window.desktopBridge?.platform === "darwin"

/** Finding an update also starts its download. */
export async function checkForDesktopUpdate(): Promise<void> {
    if (!window.desktopBridge) return
    appStore.set(updateCheckAtom, (check) => ({ ...check, isPending: true }))
    try {
        const { updateAvailable, updateDownloaded } = await window.desktopBridge.checkForUpdates()
        appStore.set(updateCheckAtom, { isPending: false, isAvailable: updateAvailable })
        // The page may have been loaded after the event.
        if (updateAvailable && updateDownloaded) completeDownload()
    } catch (error) {
        log.error("Failed to check for updates", error)
        appStore.set(updateCheckAtom, (check) => ({ ...check, isPending: false }))
    }
}

/** The last check may be days old by then, and about another release. What is found now, the update client tells. */
export function openDesktopUpdate(): void {
    appStore.set(desktopUpdateModalOpenAtom, true)
    if (!appStore.get(updateCheckAtom).isAvailable) window.desktopBridge?.checkForUpdates().catch(() => {})
}

/** Follows the update client until the returned function is called. */
export function followUpdateClient(): () => void {
    const bridge = window.desktopBridge
    const endings = [
        bridge?.on("update-available", () => {
            // Whoever has switched the checks off may still have asked for this one.
            appStore.set(updateCheckAtom, (check) => ({ ...check, isAvailable: true }))
            // Each further check finds it again.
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
            // Each further check finds it again.
            toast.success("Update downloaded and ready to install", { id: "update-downloaded" })
            completeDownload()
        }),
        bridge?.on("update-error", (error) => {
            log.error("Update error", error)
            // Each failed check is such an error, too. Most of them nobody has asked for, and the dialog says enough.
            if (isMac() || !isUpdating()) return
            toast.error(`Update error: ${getFirstLine(error.message)}`)
            giveUpInstallation()
        }),
    ]
    return () => {
        for (const end of endings) end?.()
    }
}

/** Downloads the update first, if that has not happened yet, and goes on by itself then. */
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

/** Below it, the update client puts a reply's headers and the call stack. */
const getFirstLine = (text: string) => text.split("\n", 1)[0]

function awaitDownload() {
    clearTimeout(silenceTimer)
    silenceTimer = setTimeout(() => failInstallation(new Error("The download has stopped.")), LONGEST_SILENCE)
}

/** Whether an installation was waiting. */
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
    // The update client may have told of it, too.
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
