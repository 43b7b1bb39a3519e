import { useState } from "react"
import type { PluginGivenId } from "@/core/records/plugin-given-id"
import type { ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { usePluginFieldRefSendValueEvent, usePluginFieldRefSetValueListener } from "../events/component-events"
import { usePluginTray } from "../tray/plugin-tray-context"
import type { PluginProperties } from "./plugin-registry"
import { usePluginHandler } from "./use-plugin-handler"

/** By this a plugin reads and sets the value of a field. */
interface PluginFieldRef {
    __ID?: PluginGivenId
    current?: unknown
}

/** In milliseconds. */
const TYPING_PAUSE = 200

/** The value that a field shows. The plugin hears of every other one that it comes to rest at, and may set it itself. */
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

    const obeyPlugin = useLatestCallback((wish: ServerPluginEvents["field-ref:set-value"]) => {
        if (refId && wish.fieldRef === refId) setValue(wish.value)
    })
    usePluginFieldRefSetValueListener(obeyPlugin, extensionId)

    return [value, setValue] as const
}
