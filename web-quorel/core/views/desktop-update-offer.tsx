import { useAtomValue } from "jotai"
import { Download } from "lucide-react"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import type { LatestUpdate } from "../records/app-update"
import { desktopUpdateInstallingAtom } from "../state/desktop-update"
import { installDesktopUpdate, isMac, updateCheckAtom, updateDownloadAtom } from "./desktop-updater"
import { UpdateChangelog } from "./update-changelog"
import { ReleasePageLink } from "./update-dialog"
import { useMacUpdate } from "./use-mac-update"

export interface DesktopUpdateOfferProps {
    update: LatestUpdate | null | undefined
    isLoading: boolean
}

/** Shows the release notes, and a button that installs the release if the update feed offers it. */
export function DesktopUpdateOffer({ update, isLoading }: DesktopUpdateOfferProps) {
    const { isAvailable } = useAtomValue(updateCheckAtom)
    const release = update?.release
    const InstallButton = isMac() ? MacInstallButton : DownloadAndInstallButton
    return (
        <>
            {!isAvailable && !isMac() && (
                <Alert
                    intent="warning"
                    description="This update is not yet available for desktop clients. Wait a few minutes or check the GitHub page for more information."
                />
            )}
            <UpdateChangelog updateData={update} />
            <div className="flex flex-wrap items-center gap-2">
                {isAvailable && <InstallButton release={release} isLoading={isLoading} />}
                <div className="flex-1" />
                {!release?.tag_name?.includes("v2.") && <ReleasePageLink release={release} />}
            </div>
        </>
    )
}

interface InstallButtonProps {
    release: LatestUpdate["release"]
    isLoading: boolean
}

function DownloadAndInstallButton({ isLoading }: InstallButtonProps) {
    const isInstalling = useAtomValue(desktopUpdateInstallingAtom)
    const { stage, percent } = useAtomValue(updateDownloadAtom)
    const label = {
        none: "Download & Install",
        running: `Downloading... ${percent}%`,
        complete: "Install now",
    }[stage]
    return (
        <Button
            intent="white"
            className="tabular-nums"
            leftIcon={<Download />}
            loading={isInstalling || stage === "running"}
            disabled={isLoading}
            onClick={installDesktopUpdate}
        >
            {label}
        </Button>
    )
}

function MacInstallButton({ release, isLoading }: InstallButtonProps) {
    const isInstalling = useAtomValue(desktopUpdateInstallingAtom)
    const { installMacUpdate, isMacUpdatePending } = useMacUpdate(release)
    return (
        <Button
            intent="white"
            leftIcon={<Download />}
            loading={isInstalling || isMacUpdatePending}
            disabled={isLoading}
            onClick={installMacUpdate}
        >
            {isMacUpdatePending ? "Installing..." : "Install now"}
        </Button>
    )
}
