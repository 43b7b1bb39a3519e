import { useState } from "react"
import type { PluginDefinedId } from "@/core/records/plugin-defined-id"
import type { ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { usePluginFieldRefSendValueEvent, usePluginFieldRefSetValueListener } from "../events/component-events"
import { usePluginTray } from "../tray/plugin-tray-context"
import type { PluginProperties } from "./plugin-registry"
import { usePluginHandler } from "./use-plugin-handler"

/** Reference with which a plugin reads and sets a field's value. */
interface PluginFieldRef {
    __ID?: PluginDefinedId
    current?: unknown
}

/** Delay in ms before a changed value is sent to the plugin. */
const TYPING_PAUSE = 200

/**
 * Returns the value of a plugin's field and its setter. The plugin receives the value once it stops changing, and can
 * also set it.
 */
export function usePluginField({ value: givenValue, fieldRef, onChange }: PluginProperties) {
    const { __ID: refId, current } = (fieldRef ?? {}) as PluginFieldRef
    const [value, setValue] = useState(givenValue || current)
    const settledValue = useDebounce(value, TYPING_PAUSE)
    const trigger = usePluginHandler()
    const { sendFieldRefSendValueEvent } = usePluginFieldRefSendValueEvent()
    const { extensionId } = usePluginTray().trayIcon

    useUpdateEffect(() => {
        trigger(onChange, { value: settledValue })
        if (refId) sendFieldRefSendValueEvent({ fieldRef: refId, value: settledValue }, extensionId)
    }, [settledValue])

    const setFromPlugin = useLatestCallback((request: ServerPluginEvents["field-ref:set-value"]) => {
        if (refId && request.fieldRef === refId) setValue(request.value)
    })
    usePluginFieldRefSetValueListener(setFromPlugin, extensionId)

    return [value, setValue] as const
}
