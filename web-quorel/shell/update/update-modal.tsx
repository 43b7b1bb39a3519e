/*
 * Looks for a new release and offers it through a sidebar entry and a dialog. An effect opens the
 * dialog by itself for a version that the user hasn't dismissed yet, and closing it records that
 * version in local storage. Inside, the user can let the server update itself or download a file,
 * unless the desktop application runs the server. Both dialogs keep their open state in atoms, so
 * they can be opened from elsewhere.
 */
import { useAtom, useSetAtom } from "jotai"
import { CircleAlert, Download } from "lucide-react"
import { useEffect } from "react"
import type { LatestUpdate } from "@/core/records/app-update"
import { useServerStatus } from "@/core/state/server-status"
import { UpdateChangelog } from "@/core/views/update-changelog"
import { ReleasePageLink, UpdateDialog } from "@/core/views/update-dialog"
import { useLatestUpdate } from "@/core/views/use-latest-update"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { VerticalMenu } from "@/ui/navigation/vertical-menu"
import { InstallUpdateModal } from "./install-update-modal"
import { storeAvailableUpdate, storeNotifiedUpdate, wasNotifiedOf } from "./notified-update"
import { DownloadReleaseModal } from "./places"
import { downloadReleaseModalOpenAtom, updateModalOpenAtom } from "./update-state"

/** Announces a new release of the server in the sidebar, and in a dialog until the user has closed it. */
export function UpdateModal({ collapsed }: { collapsed: boolean }) {
    const [isOpen, setOpen] = useAtom(updateModalOpenAtom)
    const { update, isCheckOff } = useLatestUpdate()
    // The effect depends on this string, not on the `update` object, so another check that finds
    // the same version doesn't run it again.
    const version = update?.release?.version

    useEffect(() => {
        if (isCheckOff || !version) return
        storeAvailableUpdate(version)
        // The effect opens the dialog but never closes it, so it can't interrupt a user who opened
        // it by hand.
        if (!wasNotifiedOf(version)) setOpen(true)
    }, [isCheckOff, version, setOpen])

    const changeOpen = (open: boolean) => {
        // Store the version on closing, not on opening, so that a reload before then announces it
        // again. Once 3.2.0 is closed, finding 3.2.0 opens nothing, but finding 3.3.0 does.
        if (!open && version) storeNotifiedUpdate(version)
        setOpen(open)
    }

    // An open dialog is rendered even without a release or with checks off, because the shared
    // atom lets the settings page open it at such a time.
    if (!isOpen && (isCheckOff || !update?.release)) return null
    return (
        <>
            <VerticalMenu
                aria-label="Update"
                isSidebar
                collapsed={collapsed}
                itemIconClass="text-brand"
                items={[{ name: "Update available", iconType: CircleAlert, onClick: () => changeOpen(true) }]}
            />
            <UpdateDialog update={update} open={isOpen} onOpenChange={changeOpen}>
                <UpdateOffer update={update} />
            </UpdateDialog>
        </>
    )
}

function UpdateOffer({ update }: { update: LatestUpdate | null | undefined }) {
    // A status that hasn't arrived yet counts as a server without the desktop application.
    const isDesktopSidecar = useServerStatus()?.isDesktopSidecar === true
    const openDownload = useSetAtom(downloadReleaseModalOpenAtom)
    return (
        <>
            {isDesktopSidecar && <Alert intent="info" description="Update Tovarin from the desktop application." />}
            <UpdateChangelog updateData={update} />
            <div className="flex flex-wrap items-center gap-2 max-sm:*:flex-1">
                {!isDesktopSidecar && <InstallUpdateModal />}
                <div className="flex-1 max-sm:hidden" />
                <ReleasePageLink release={update?.release} />
                {!isDesktopSidecar && (
                    <Button intent="gray-subtle" leftIcon={<Download />} onClick={() => openDownload(true)}>
                        Download
                    </Button>
                )}
            </div>
            <DownloadReleaseModal release={update?.release} />
        </>
    )
}
