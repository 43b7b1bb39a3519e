import { createContext, type ReactNode, useContext } from "react"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"

export interface PluginTray {
    trayIcon: PluginTrayIconData
    isPinned: boolean
    place: "sidebar" | "top"
    /** Width of the window. Undefined at first. */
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

/** Provides the tray of the surrounding plugin, which receives the events of the components inside. */
export function PluginTrayProvider({ props, children }: { props: PluginTray; children: ReactNode }) {
    return <PluginTrayContext value={props}>{children}</PluginTrayContext>
}

export function usePluginTray(): PluginTray {
    return useContext(PluginTrayContext)
}
