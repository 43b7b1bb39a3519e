import { readAnything, readRecord, readText } from "@/core/socket/plugin-event-reader"
import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginWebviewPostMessageEvent = pluginEventSender("WebviewPostMessage", "webview:post-message")

export const usePluginWebviewSyncStateListener = pluginEventListener(
    "webview:sync-state",
    readRecord({ webviewId: readText, key: readText, value: readAnything }),
)
