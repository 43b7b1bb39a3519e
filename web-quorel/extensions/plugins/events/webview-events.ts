import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginWebviewMountedEvent = pluginEventSender("WebviewMounted", "webview:mounted")
export const usePluginWebviewLoadedEvent = pluginEventSender("WebviewLoaded", "webview:loaded")
export const usePluginWebviewUnmountedEvent = pluginEventSender("WebviewUnmounted", "webview:unmounted")
export const usePluginWebviewPostMessageEvent = pluginEventSender("WebviewPostMessage", "webview:post-message")

export const usePluginWebviewIframeListener = pluginEventListener("webview:iframe")
export const usePluginWebviewSyncStateListener = pluginEventListener("webview:sync-state")
export const usePluginWebviewCloseListener = pluginEventListener("webview:close")
