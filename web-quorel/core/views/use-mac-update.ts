import { useSetAtom } from "jotai"
import { useDownloadMacQuorelUpdate } from "../api/releases"
import { getErrorText } from "../browser/error-text"
import { createLogger } from "../browser/logger"
import { toast } from "../browser/toast"
import type { LatestUpdate } from "../records/app-update"
import { desktopUpdateInstalledAtom, desktopUpdateInstallingAtom } from "../state/desktop-update"

const log = createLogger("Update")

const TIME_TO_READ = 2000

type Release = LatestUpdate["release"]

/** Provides a function that installs an update on macOS, where the server downloads and replaces the application. */
export function useMacUpdate(release: Release) {
    const setInstalling = useSetAtom(desktopUpdateInstallingAtom)
    const setInstalled = useSetAtom(desktopUpdateInstalledAtom)
    const { mutateAsync: download, isPending } = useDownloadMacQuorelUpdate()

    async function install() {
        if (!release?.version) return void toast.error("Update version not found")
        const address = findMacAsset(release)?.browser_download_url
        if (!address) return void toast.error("macOS update asset not found")

        setInstalling(true)
        toast.info("Downloading and installing update...")
        try {
            await download({ download_url: address, version: release.version })
            setInstalled(true)
            toast.success("Update installed! Closing app...")
            setTimeout(() => window.desktopBridge?.send("quit-app"), TIME_TO_READ)
        } catch (error) {
            log.error("Failed to install macOS update", error)
            toast.error(`Failed to install update: ${getErrorText(error)}`)
            setInstalling(false)
        }
    }

    return { installMacUpdate: install, isMacUpdatePending: isPending }
}

function findMacAsset(release: Release) {
    return release?.assets?.find(
        ({ name }) => name?.endsWith(".zip") && ["quorel", "MacOS", "arm64"].every((word) => name.includes(word)),
    )
}
