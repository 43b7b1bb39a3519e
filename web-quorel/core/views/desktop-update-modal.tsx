import { useAtom, useAtomValue } from "jotai"
import { CircleAlert, Download } from "lucide-react"
import { useEffect } from "react"
import { createPortal } from "react-dom"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { TovImage } from "@/ui/media/tov-image"
import { VerticalMenu } from "@/ui/navigation/vertical-menu"
import type { LatestUpdate } from "../records/app-update"
import {
    desktopUpdateInstalledAtom,
    desktopUpdateInstallingAtom,
    desktopUpdateModalOpenAtom,
} from "../state/desktop-update"
import {
    checkForDesktopUpdate,
    followUpdateClient,
    installDesktopUpdate,
    isMac,
    updateCheckAtom,
    updateDownloadAtom,
} from "./desktop-updater"
import { UpdateChangelog } from "./update-changelog"
import { ReleasePageLink, UpdateDialog } from "./update-dialog"
import { useLatestUpdate } from "./use-latest-update"
import { useMacUpdate } from "./use-mac-update"

/** The sidebar may go and come back, and the dialog must not open by itself again then. */
let announcedUpdate: LatestUpdate | undefined

/** The sidebar's entry for a newer release, with the dialog that installs it. */
export function DesktopUpdateModal({ collapsed }: { collapsed: boolean }) {
    const [isOpen, setOpen] = useAtom(desktopUpdateModalOpenAtom)
    const isInstalling = useAtomValue(desktopUpdateInstallingAtom)
    const isInstalled = useAtomValue(desktopUpdateInstalledAtom)
    const { isPending: isChecking } = useAtomValue(updateCheckAtom)
    const { update, isLoading, isCheckOff } = useLatestUpdate(checkForDesktopUpdate)

    useEffect(followUpdateClient, [])
    useEffect(() => {
        if (!isCheckOff) void checkForDesktopUpdate()
    }, [isCheckOff])

    useEffect(() => {
        if (!update?.release || isCheckOff || update === announcedUpdate) return
        announcedUpdate = update
        setOpen(true)
    }, [update, isCheckOff, setOpen])

    if (!isOpen && (isCheckOff || isChecking || !update?.release)) return null
    if (isInstalled) return <InstalledNotice />

    /** A running installation can't be left. */
    const changeOpen = (open: boolean) => {
        if (!isInstalling) setOpen(open)
    }
    return (
        <>
            <VerticalMenu
                aria-label="Update"
                isSidebar
                collapsed={collapsed}
                itemIconClass="text-orange-400"
                items={[{ name: "Update available", iconType: CircleAlert, onClick: () => changeOpen(true) }]}
            />
            <UpdateDialog update={update} open={isOpen} onOpenChange={changeOpen}>
                <UpdateOffer update={update} isLoading={isLoading} />
            </UpdateDialog>
        </>
    )
}

interface UpdateOfferProps {
    update: LatestUpdate | null | undefined
    isLoading: boolean
}

function UpdateOffer({ update, isLoading }: UpdateOfferProps) {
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

function InstalledNotice() {
    return createPortal(
        <div
            role="status"
            className="fixed inset-0 z-10000 flex flex-col items-center justify-center gap-4 bg-background"
        >
            <TovImage src="/tovarin-logo.png" alt="logo" width={80} height={80} priority />
            <p className="font-semibold text-lg">Update installed. Restart the app.</p>
        </div>,
        document.body,
    )
}
