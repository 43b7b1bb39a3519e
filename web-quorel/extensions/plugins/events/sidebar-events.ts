import { readRecord, readText } from "@/core/socket/plugin-event-reader"
import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginWebviewSidebarMountedEvent = pluginEventSender("WebviewSidebarMounted", "webview:sidebar-mounted")

export const usePluginWebviewSidebarListener = pluginEventListener(
    "webview:sidebar",
    readRecord({ label: readText, icon: readText }),
)
