import { createContext, type ReactNode, useContext } from "react"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"

export interface PluginTray {
    trayIcon: PluginTrayIconData
    isPinned: boolean
    place: "sidebar" | "top"
    /** Width of the window. Undefined for components outside a tray. */
    width?: number
}

const NO_TRAY: PluginTray = {
    trayIcon: {
        extensionId: "",
        extensionName: "",
        iconUrl: "",
        withContent: false,
        isDrawer: false,
        tooltipText: "",
        badgeNumber: 0,
        badgeIntent: "info",
        width: "30rem",
        minHeight: "auto",
    },
    isPinned: false,
    place: "sidebar",
}

const PluginTrayContext = createContext(NO_TRAY)

/** Provides the plugin that receives the components' events, and its tray if the components are in one. */
export function PluginTrayProvider({ props, children }: { props: PluginTray; children: ReactNode }) {
    return <PluginTrayContext value={props}>{children}</PluginTrayContext>
}

export function usePluginTray(): PluginTray {
    return useContext(PluginTrayContext)
}
