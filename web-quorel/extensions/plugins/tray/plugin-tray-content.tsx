/*
 * Shows the component tree that a plugin sends for its tray panel. An open panel sends a render
 * event to the plugin, the plugin's answer arrives through the update listener, and the stored
 * tree is then rendered. The tray is passed on through PluginTrayProvider, so that components in
 * the tree can read it.
 */
import { useCallback, useState } from "react"
import type { PluginComponents } from "@/core/records/plugin-component"
import type { ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { cn } from "@/ui/foundation/class-names"
import { PluginTree } from "../components/places"
import { usePluginRenderTrayEvent, usePluginTrayUpdatedListener } from "../events/tray-events"
import { usePluginsSuspended } from "../screen/use-plugins-suspended"
import { usePluginContentRequest } from "../use-plugin-content-request"
import { type PluginTray, PluginTrayProvider } from "./plugin-tray-context"

/** The content of a tray panel, which is requested from the plugin whenever the panel opens. */
export function PluginTrayContent({ open, ...tray }: PluginTray & { open: boolean }) {
    const { extensionId } = tray.trayIcon
    // Undefined until the first tree arrives, which shows the spinner. Closing the panel doesn't
    // reset it, so if the component stays mounted, the last tree is visible while a new one is on
    // its way.
    const [components, setComponents] = useState<PluginComponents>()
    const { sendRenderTrayEvent } = usePluginRenderTrayEvent()
    const arePluginsSuspended = usePluginsSuspended()

    // Each update replaces the whole tree; nothing is merged with the previous one.
    const keepTree = useCallback((sent: ServerPluginEvents["tray:updated"]) => setComponents(sent.components), [])
    usePluginTrayUpdatedListener(keepTree, extensionId)

    usePluginContentRequest(
        () => {
            // A change of `open` to false concerns this request too, so the check keeps a closing
            // panel from asking for content.
            if (open) sendRenderTrayEvent({}, extensionId)
        },
        [open, extensionId],
        extensionId,
    )

    return (
        <PluginTrayProvider props={tray}>
            <div
                className={cn(
                    "max-h-[min(35rem,calc(var(--radix-popper-available-height,100vh)-2px))] select-text overflow-y-auto p-3",
                    // Keeps components within the panel, whatever styles the plugin gives them.
                    arePluginsSuspended && "contain-paint",
                )}
            >
                {components ? <PluginTree data={components} extensionId={extensionId} /> : <LoadingSpinner />}
            </div>
        </PluginTrayProvider>
    )
}
