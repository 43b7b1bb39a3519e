/*
 * Ties a PluginDOMBridge to the life of a React component. A layout effect creates the bridge
 * while this tab is the main one and stores it in bridgeRef, where the returned handlers find it.
 * When the extension, the main tab, the suspension or the reconnect count changes, the effect's
 * cleanup disposes of the old bridge before another is created.
 */
import { useLayoutEffect, useRef, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import type { ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import { useIsMainTab, useIsMainTabRef } from "@/core/socket/socket-state"
import { useReconnectCount } from "@/core/socket/use-reconnect-count"
import { useWebsocketSender } from "@/core/socket/use-websocket-sender"
import { PluginDOMBridge } from "./plugin-dom-bridge"

const log = createLogger("DOMManager")

/**
 * Returns handlers for a plugin's requests to read or change the page. They do nothing outside the main tab, and treat
 * the page as empty while plugins are suspended. After a reconnect, the plugin's changes are undone, because the plugin
 * may have restarted.
 */
export function useDOMManager(extensionId: string, isSuspended: boolean) {
    const { sendPluginMessage } = useWebsocketSender()
    const isMainTab = useIsMainTab()
    const reconnectCount = useReconnectCount()
    const isMainTabRef = useIsMainTabRef()
    const wasMainTab = useRef(isMainTab)
    const bridgeRef = useRef<PluginDOMBridge>(null)

    // Created once through the state initializer, so the handlers keep their identity between
    // renders. They must therefore read changing values through refs, since a captured isMainTab
    // would stay that of the first render.
    const [operations] = useState(() => {
        function handle<Type extends keyof ServerPluginEvents>(
            carryOut: (bridge: PluginDOMBridge, request: ServerPluginEvents[Type]) => void,
        ) {
            return (request: ServerPluginEvents[Type]) => {
                // A request that arrives before the effect has run, or after cleanup, finds no
                // bridge and is dropped without a reply.
                if (bridgeRef.current && isMainTabRef.current) carryOut(bridgeRef.current, request)
            }
        }
        return {
            handleDOMQuery: handle<"dom:query">((bridge, query) => bridge.query(query)),
            handleDOMQueryOne: handle<"dom:query-one">((bridge, query) => bridge.queryOne(query)),
            handleDOMObserve: handle<"dom:observe">((bridge, observation) => bridge.observe(observation)),
            handleDOMObserveInView: handle<"dom:observe-in-view">((bridge, observation) =>
                bridge.observeInView(observation),
            ),
            handleDOMStopObserve: handle<"dom:stop-observe">((bridge, { observerId }) =>
                bridge.stopObserve(observerId),
            ),
            handleDOMCreate: handle<"dom:create">((bridge, creation) => bridge.create(creation)),
            handleDOMManipulate: handle<"dom:manipulate">((bridge, manipulation) => bridge.manipulate(manipulation)),
            // Can be called repeatedly: after the first call the ref is null, and further calls
            // return at once.
            cleanup: () => {
                if (!bridgeRef.current) return
                log.info("Cleaning up DOMManager for extension", bridgeRef.current.extensionId)
                bridgeRef.current.dispose()
                bridgeRef.current = null
            },
        }
    })
    const { cleanup } = operations

    // biome-ignore lint/correctness/useExhaustiveDependencies: a restarted plugin needs a new bridge
    useLayoutEffect(() => {
        // True if the tab was not the main one at the previous run and is now. A tab that is the
        // main one from the start gets false, because the ref starts with the same value, and so
        // does a rerun caused by a reconnect.
        const isRegained = isMainTab && !wasMainTab.current
        wasMainTab.current = isMainTab
        if (!isMainTab) return

        log.info("DOMManager hook initialized for extension", extensionId)
        const bridge = new PluginDOMBridge(
            extensionId,
            (type, payload) => sendPluginMessage(type, payload, extensionId),
            isSuspended ? new DocumentFragment() : document,
        )
        bridgeRef.current = bridge
        // A suspended plugin's bridge still answers requests, from an empty fragment, but the
        // plugin isn't told that the page is ready.
        if (isSuspended) return cleanup

        const announce = () => {
            bridge.tell("dom:ready", {})
            if (isRegained) bridge.tell("dom:main-tab-ready", {})
        }
        // The load event doesn't fire again once the page is complete, so in that case the
        // announcement is made directly.
        if (document.readyState === "complete") announce()
        else window.addEventListener("load", announce, { once: true })

        // The load handler may still be waiting if the effect is cleaned up early, and it would
        // then announce a bridge that is already disposed of.
        return () => {
            window.removeEventListener("load", announce)
            cleanup()
        }
    }, [extensionId, isMainTab, isSuspended, reconnectCount, sendPluginMessage, cleanup])

    return operations
}
