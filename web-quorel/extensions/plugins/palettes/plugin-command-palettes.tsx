import { useAtom } from "jotai"
import { useCallback } from "react"
import type { ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { TOV_COMMAND_SHORTCUTS_DEFAULT } from "@/core/state/tov-command"
import {
    usePluginCommandPaletteInfoListener,
    usePluginListCommandPalettesEvent,
} from "../events/command-palette-events"
import { removePluginItems, replacePluginItems } from "../plugin-items"
import { usePluginContentRequest } from "../use-plugin-content-request"
import { PluginCommandPalette } from "./plugin-command-palette"
import { pluginCommandPalettesAtom } from "./plugin-command-palettes-atom"

/**
 * Shows the plugins' command palettes. While plugins are suspended, nothing is shown, but the list of palettes stays up
 * to date.
 */
export function PluginCommandPalettes({ isSuspended = false }: { isSuspended?: boolean }) {
    const [palettes, setPalettes] = useAtom(pluginCommandPalettesAtom)
    const { sendListCommandPalettesEvent } = usePluginListCommandPalettesEvent()

    const keepInfo = useCallback(
        (info: ServerPluginEvents["command-palette:info"], extensionId: string) => {
            if (TOV_COMMAND_SHORTCUTS_DEFAULT.includes(info.keyboardShortcut)) return
            setPalettes((before) => replacePluginItems(before, extensionId, [{ ...info, extensionId }]))
        },
        [setPalettes],
    )
    usePluginCommandPaletteInfoListener(keepInfo, "")

    const forgetPlugin = useCallback(
        (extensionId: string | null | undefined) => setPalettes((before) => removePluginItems(before, extensionId)),
        [setPalettes],
    )
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: forgetPlugin })

    usePluginContentRequest(() => sendListCommandPalettesEvent({}, ""))

    if (isSuspended) return null
    return palettes.map((info) => (
        <PluginCommandPalette key={info.extensionId} extensionId={info.extensionId} info={info} />
    ))
}
