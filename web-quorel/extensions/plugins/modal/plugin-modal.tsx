import { useCallback, useLayoutEffect, useState } from "react"
import type { PluginModalContent, PluginModalState } from "@/core/records/plugin-modal"
import { useIsMainTabRef } from "@/core/socket/socket-state"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { immediateSlot } from "@/ui/layout/place"
import { usePluginModalClosedEvent, usePluginModalUpdatedListener } from "../events/modal-events"
import { takeTrayClick } from "../screen/tray-clicks"
import type { PluginModalDialogProps } from "./plugin-modal-dialog"

/** Loads the content before the dialog opens. Otherwise, the focus couldn't move to the plugin's first control. */
const PluginModalDialog = immediateSlot<PluginModalDialogProps>(() =>
    import("./plugin-modal-dialog").then((module) => module.PluginModalDialog),
)

interface PluginModalProps {
    extensionId: string
    /** If set, the dialog opens only right after a click in the plugin's tray. */
    isSuspended?: boolean
}

/**
 * The dialog that a plugin can show over the whole client. Each plugin has only one, and only the main tab shows it.
 */
export function PluginModal({ extensionId, isSuspended = false }: PluginModalProps) {
    // Keep the content while the dialog fades out.
    const [{ isOpen, content }, setModal] = useState({ isOpen: false, content: {} as PluginModalContent })
    const hasBeenOpen = useHasBeen(isOpen)
    const isMainTab = useIsMainTabRef()
    const { sendModalClosedEvent } = usePluginModalClosedEvent()

    const close = useCallback(() => setModal((shown) => ({ ...shown, isOpen: false })), [])

    useLayoutEffect(() => {
        if (isSuspended) close()
    }, [isSuspended, close])

    const updateFromPlugin = useCallback(
        (update: PluginModalState) => {
            if (!isMainTab.current) return
            if (update.action === "open") {
                const mayOpen = !isSuspended || takeTrayClick(extensionId)
                setModal((shown) => (mayOpen || shown.isOpen ? { isOpen: true, content: update } : shown))
            } else if (update.action === "close") close()
            else
                setModal((shown) => (shown.isOpen ? { isOpen: true, content: { ...shown.content, ...update } } : shown))
        },
        [isMainTab, isSuspended, extensionId, close],
    )
    usePluginModalUpdatedListener(updateFromPlugin, extensionId)

    function closeByUser(): void {
        close()
        sendModalClosedEvent({}, extensionId)
    }

    return (
        hasBeenOpen && (
            <PluginModalDialog isOpen={isOpen} onClose={closeByUser} content={content} extensionId={extensionId} />
        )
    )
}
