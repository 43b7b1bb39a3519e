/*
 * Renders a tree that a plugin sent, with the standard component registry. The surrounding tray is
 * copied with its `extensionId` replaced, so components inside that read the tray, such as forms,
 * address their events to the plugin that sent this tree.
 */
import type { PluginComponents } from "@/core/records/plugin-component"
import { PluginTrayProvider, usePluginTray } from "../tray/plugin-tray-context"
import { PLUGIN_COMPONENT_REGISTRY } from "./plugin-component-registry"
import { PluginComponentRenderer } from "./plugin-component-renderer"
import { PluginProvider } from "./plugin-registry"

export interface PluginTreeProps {
    data?: PluginComponents | null
    /** The plugin that sent the tree and receives its events. */
    extensionId: string
}

export function PluginTree({ data, extensionId }: PluginTreeProps) {
    const tray = usePluginTray()
    return (
        <PluginTrayProvider props={{ ...tray, trayIcon: { ...tray.trayIcon, extensionId } }}>
            <PluginProvider registry={PLUGIN_COMPONENT_REGISTRY}>
                <PluginComponentRenderer data={data} />
            </PluginProvider>
        </PluginTrayProvider>
    )
}
