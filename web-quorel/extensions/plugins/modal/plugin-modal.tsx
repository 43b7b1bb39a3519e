import { useCallback, useState } from "react"
import type { PluginModalState } from "@/core/records/plugin-modal"
import { useIsMainTabRef } from "@/core/socket/socket-state"
import { Modal } from "@/ui/overlays/modal"
import { PluginTree } from "../components/places"
import { asText } from "../components/plugin-properties"
import { usePluginModalClosedEvent, usePluginModalUpdatedListener } from "../events/modal-events"

/** The one dialog that a plugin may show over the whole client, in the main tab. */
export function PluginModal({ extensionId }: { extensionId: string }) {
    // What it holds stays while it fades away.
    const [{ isOpen, content }, setModal] = useState({ isOpen: false, content: {} as PluginModalState })
    const isMainTab = useIsMainTabRef()
    const { sendModalClosedEvent } = usePluginModalClosedEvent()

    const close = useCallback(() => setModal((shown) => ({ ...shown, isOpen: false })), [])

    const obeyPlugin = useCallback(
        (update: PluginModalState) => {
            if (!isMainTab.current) return
            if (update.action === "open") setModal({ isOpen: true, content: update })
            else if (update.action === "close") close()
            else
                setModal((shown) => (shown.isOpen ? { isOpen: true, content: { ...shown.content, ...update } } : shown))
        },
        [isMainTab, close],
    )
    usePluginModalUpdatedListener(obeyPlugin, extensionId)

    function closeByUser(): void {
        close()
        sendModalClosedEvent({}, extensionId)
    }

    return (
        <Modal
            open={isOpen}
            onOpenChange={closeByUser}
            title={asText(content.title)}
            description={asText(content.description)}
            contentClass={asText(content.className)}
        >
            {content.components && <PluginTree data={content.components} extensionId={extensionId} />}
        </Modal>
    )
}
