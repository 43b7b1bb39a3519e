import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginRenderTrayEvent = pluginEventSender("RenderTray", "tray:render")
export const usePluginListTrayIconsEvent = pluginEventSender("ListTrayIcons", "tray:list-icons")
export const usePluginTrayOpenedEvent = pluginEventSender("TrayOpened", "tray:opened")
export const usePluginTrayClosedEvent = pluginEventSender("TrayClosed", "tray:closed")
export const usePluginTrayClickedEvent = pluginEventSender("TrayClicked", "tray:clicked")

export const usePluginTrayUpdatedListener = pluginEventListener("tray:updated")
export const usePluginTrayIconListener = pluginEventListener("tray:icon")
export const usePluginTrayBadgeUpdatedListener = pluginEventListener("tray:badge-updated")
export const usePluginTrayOpenListener = pluginEventListener("tray:open")
export const usePluginTrayCloseListener = pluginEventListener("tray:close")
