/*
 * Collects the lines that plugins log and tracks which consoles are open, both by extension id.
 * Log events append lines, clear events drop a plugin's lines, and an unloaded plugin loses its
 * lines and its open console. Each change creates a new map or array instead of altering the old
 * one, because React compares state by identity.
 */
import { useCallback, useMemo, useRef, useState } from "react"
import type { PluginDebugLine } from "@/core/records/plugin-debug-log"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { usePluginDebugClearListener, usePluginDebugLogListener } from "../../events/debug-events"
import type { PluginDebugLogEntry } from "./plugin-debug-log"

const MAX_KEPT = 500

type DebugLogs = ReadonlyMap<string, PluginDebugLogEntry[]>

/** Returns the last lines that each plugin has logged, and which consoles are open. */
export function usePluginDebugLogs() {
    const [debugLogs, setDebugLogs] = useState<DebugLogs>(new Map())
    const [openDebugConsoles, setOpenDebugConsoles] = useState<string[]>([])
    // The counter is shared by all plugins and isn't reset when a log is cleared, so an id isn't
    // used twice while the hook is mounted.
    const lastId = useRef(0)

    const keepLine = useCallback((line: PluginDebugLine, extensionId: string) => {
        const entry = { ...line, id: ++lastId.current, extensionId }
        // Builds on the latest map, so several lines that arrive before the next render are all
        // kept.
        setDebugLogs((logs) => {
            // With 500 lines kept, the next one makes 501 and slice(-500) drops the oldest.
            const kept = [...(logs.get(extensionId) ?? []), entry].slice(-MAX_KEPT)
            return new Map(logs).set(extensionId, kept)
        })
    }, [])
    usePluginDebugLogListener(keepLine, "")

    const clearDebugLog = useCallback((extensionId: string) => {
        setDebugLogs((logs) => {
            const others = new Map(logs)
            // Without stored lines, the same map is returned and the state doesn't change.
            return others.delete(extensionId) ? others : logs
        })
    }, [])
    const clearOnRequest = useCallback((_: object, extensionId: string) => clearDebugLog(extensionId), [clearDebugLog])
    usePluginDebugClearListener(clearOnRequest, "")

    const closeDebugConsole = useCallback((extensionId: string) => {
        setOpenDebugConsoles((ids) => ids.filter((id) => id !== extensionId))
    }, [])
    const forgetPlugin = useCallback(
        (extensionId: string | null | undefined) => {
            if (!extensionId) return
            clearDebugLog(extensionId)
            closeDebugConsole(extensionId)
        },
        [clearDebugLog, closeDebugConsole],
    )
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: forgetPlugin })

    return {
        debugLogs,
        debugCounts: useMemo(() => new Map([...debugLogs].map(([id, { length }]) => [id, length])), [debugLogs]),
        openDebugConsoles,
        // Opening a console that is already open keeps the array and its order.
        openDebugWindow: (extensionId: string) =>
            setOpenDebugConsoles((ids) => (ids.includes(extensionId) ? ids : [...ids, extensionId])),
        clearDebugLog,
        closeDebugConsole,
    }
}
