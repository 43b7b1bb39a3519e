import type { PluginTrayBadge, PluginTrayIconData } from "@/core/records/plugin-tray"
import { asText } from "../components/plugin-properties"

/** What a plugin says of its tray, as it can be drawn. Whose it is, the event tells. */
export function readTrayIcon(sent: PluginTrayIconData, extensionId: string): PluginTrayIconData {
    return {
        extensionId,
        extensionName: asText(sent.extensionName) ?? "",
        iconUrl: asText(sent.iconUrl) ?? "",
        withContent: sent.withContent === true,
        isDrawer: sent.isDrawer === true,
        tooltipText: asText(sent.tooltipText) ?? "",
        width: asText(sent.width) ?? "",
        minHeight: asText(sent.minHeight) ?? "",
        ...readTrayBadge(sent),
    }
}

const BADGE_INTENTS = ["primary", "success", "warning", "info", "alert", "blue", "gray", "zinc", "white"]

export function readTrayBadge({ badgeNumber, badgeIntent }: PluginTrayBadge): PluginTrayBadge {
    return {
        badgeNumber: Number(badgeNumber) || 0,
        badgeIntent: BADGE_INTENTS.find((intent) => intent === badgeIntent) ?? "info",
    }
}
