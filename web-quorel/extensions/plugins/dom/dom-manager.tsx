import "../plugin-utilities.css"
import { useCallback, useState } from "react"
import { useWebsocketMessageListener, useWebsocketPluginMessageHandlers } from "@/core/socket/use-websocket-listener"
import { DOM_EVENT_READERS } from "../events/dom-events"
import { PluginModal } from "../modal/plugin-modal"
import { patchDomForMovedElements } from "./moved-elements"
import { useDOMManager } from "./use-dom-manager"

patchDomForMovedElements()

export interface DOMManagerProps {
    extensionId: string
    /** True on the extensions pages, where plugins are suspended. */
    isSuspended: boolean
    onUnloaded: () => void
}

/** Gives a running plugin access to the page, and shows its dialog. */
export function DOMManager({ extensionId, isSuspended, onUnloaded }: DOMManagerProps) {
    const manager = useDOMManager(extensionId, isSuspended)
    const { cleanup } = manager

    const [handlers] = useState(() => ({
        "dom:query": manager.handleDOMQuery,
        "dom:query-one": manager.handleDOMQueryOne,
        "dom:observe": manager.handleDOMObserve,
        "dom:observe-in-view": manager.handleDOMObserveInView,
        "dom:stop-observe": manager.handleDOMStopObserve,
        "dom:create": manager.handleDOMCreate,
        "dom:manipulate": manager.handleDOMManipulate,
    }))
    useWebsocketPluginMessageHandlers(extensionId, DOM_EVENT_READERS, handlers)

    const onPluginUnloaded = useCallback(
        (unloadedId: string | null | undefined) => {
            if (unloadedId !== extensionId) return
            cleanup()
            onUnloaded()
        },
        [extensionId, cleanup, onUnloaded],
    )
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: onPluginUnloaded })
    return <PluginModal extensionId={extensionId} isSuspended={isSuspended} />
}
