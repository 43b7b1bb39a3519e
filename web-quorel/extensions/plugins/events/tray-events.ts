import type { PluginComponents } from "@/core/records/plugin-component"
import type { PluginTrayBadge, PluginTrayIconData } from "@/core/records/plugin-tray"
import { type Reader, readFlag, readNumber, readRecord, readText } from "@/core/socket/plugin-event-reader"
import { asNodes } from "../components/plugin-properties"
import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginRenderTrayEvent = pluginEventSender("RenderTray", "tray:render")
export const usePluginListTrayIconsEvent = pluginEventSender("ListTrayIcons", "tray:list-icons")
export const usePluginTrayOpenedEvent = pluginEventSender("TrayOpened", "tray:opened")
export const usePluginTrayClosedEvent = pluginEventSender("TrayClosed", "tray:closed")
export const usePluginTrayClickedEvent = pluginEventSender("TrayClicked", "tray:clicked")

const BADGE_INTENTS = ["primary", "success", "warning", "info", "alert", "blue", "gray", "zinc", "white"]

const badge: { [Name in keyof PluginTrayBadge]: Reader<PluginTrayBadge[Name]> } = {
    badgeNumber: readNumber,
    badgeIntent: (sent) => BADGE_INTENTS.find((intent) => intent === sent) ?? "info",
}

const readExtensionId = readRecord({ extensionId: readText })

/**
 * Pass all of these to a single `useWebsocketPluginMessageHandlers`, which keeps the events in order: badges and open
 * requests refer to icons that were sent before them.
 */
export const TRAY_EVENT_READERS = {
    "tray:icon": readRecord<PluginTrayIconData>({
        extensionId: readText,
        extensionName: readText,
        iconUrl: readText,
        withContent: readFlag,
        isDrawer: readFlag,
        tooltipText: readText,
        width: readText,
        minHeight: readText,
        ...badge,
    }),
    "tray:badge-updated": readRecord<PluginTrayBadge>(badge),
    "tray:open": readExtensionId,
    "tray:close": readExtensionId,
}

export const usePluginTrayUpdatedListener = pluginEventListener("tray:updated", readRecord({ components: readTree }))
export const usePluginTrayIconListener = pluginEventListener("tray:icon", TRAY_EVENT_READERS["tray:icon"])
export const usePluginTrayBadgeUpdatedListener = pluginEventListener(
    "tray:badge-updated",
    TRAY_EVENT_READERS["tray:badge-updated"],
)
export const usePluginTrayOpenListener = pluginEventListener("tray:open", readExtensionId)
export const usePluginTrayCloseListener = pluginEventListener("tray:close", readExtensionId)

function readTree(sent: unknown): PluginComponents {
    const tree = asNodes(sent)
    if (!tree) throw new TypeError("The component tree is missing")
    return tree
}
