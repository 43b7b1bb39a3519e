import { useAtom, useAtomValue } from "jotai"
import { CircleAlert } from "lucide-react"
import { useEffect } from "react"
import { createPortal } from "react-dom"
import { dialogSlot } from "@/ui/layout/place"
import { TovImage } from "@/ui/media/tov-image"
import { VerticalMenu } from "@/ui/navigation/vertical-menu"
import type { LatestUpdate } from "../records/app-update"
import { desktopUpdateInstalledAtom, desktopUpdateModalOpenAtom } from "../state/desktop-update"
import type { DesktopUpdateOfferProps } from "./desktop-update-offer"
import { checkForDesktopUpdate, listenToUpdateClient, openDesktopUpdate, updateCheckAtom } from "./desktop-updater"
import { useLatestUpdate } from "./use-latest-update"

const DesktopUpdateDialog = dialogSlot<DesktopUpdateOfferProps>(desktopUpdateModalOpenAtom, () =>
    import("./desktop-update-dialog").then((module) => module.DesktopUpdateDialog),
)

/**
 * The last update for which the dialog opened automatically. Stored outside the component, so that the dialog doesn't
 * open again when the sidebar remounts.
 */
let announcedUpdate: LatestUpdate | undefined

/** Sidebar item for an available update, with the dialog that installs the update. */
export function DesktopUpdateModal({ collapsed }: { collapsed: boolean }) {
    const [isOpen, setOpen] = useAtom(desktopUpdateModalOpenAtom)
    const isInstalled = useAtomValue(desktopUpdateInstalledAtom)
    const { isPending: isChecking } = useAtomValue(updateCheckAtom)
    const { update, isLoading, isCheckOff } = useLatestUpdate(checkForDesktopUpdate)

    useEffect(listenToUpdateClient, [])
    useEffect(() => {
        if (!isCheckOff) void checkForDesktopUpdate()
    }, [isCheckOff])

    useEffect(() => {
        if (!update?.release || isCheckOff || update === announcedUpdate) return
        // `openDesktopUpdate` also checks the update feed. The first update doesn't need this, because the effect above
        // has already done so.
        if (announcedUpdate) openDesktopUpdate()
        else setOpen(true)
        announcedUpdate = update
    }, [update, isCheckOff, setOpen])

    if (!isOpen && (isCheckOff || isChecking || !update?.release)) return null
    if (isInstalled) return <InstalledNotice />

    return (
        <>
            <VerticalMenu
                aria-label="Update"
                isSidebar
                collapsed={collapsed}
                itemIconClass="text-orange-400"
                items={[{ name: "Update available", iconType: CircleAlert, onClick: openDesktopUpdate }]}
            />
            <DesktopUpdateDialog update={update} isLoading={isLoading} />
        </>
    )
}

function InstalledNotice() {
    return createPortal(
        <div
            role="status"
            className="fixed inset-0 z-top flex flex-col items-center justify-center gap-4 bg-background"
        >
            <TovImage src="/tovarin-logo.png" alt="logo" width={80} height={80} priority />
            <p className="font-semibold text-lg">Update installed. Restart the app.</p>
        </div>,
        document.body,
    )
}
