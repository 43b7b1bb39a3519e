import type { PluginWebviewOptions } from "@/core/records/plugin-webview"
import { readFlag, readNumber, readRecord, readText } from "@/core/socket/plugin-event-reader"
import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginWebviewMountedEvent = pluginEventSender("WebviewMounted", "webview:mounted")
export const usePluginWebviewLoadedEvent = pluginEventSender("WebviewLoaded", "webview:loaded")
export const usePluginWebviewUnmountedEvent = pluginEventSender("WebviewUnmounted", "webview:unmounted")

const readWindow = readRecord<PluginWebviewOptions["window"]>({
    draggable: readFlag,
    frameless: readFlag,
    defaultX: readNumber,
    defaultY: readNumber,
    defaultPosition: readText,
})

const readOptions = readRecord<PluginWebviewOptions>({
    className: readText,
    style: readText,
    width: readLength,
    height: readLength,
    maxWidth: readLength,
    maxHeight: readLength,
    fullWidth: readFlag,
    autoHeight: readFlag,
    hidden: readFlag,
    zIndex: readNumber,
    window: (sent) => readWindow(sent ?? {}),
})

function readLength(sent: unknown): string {
    return typeof sent === "number" ? `${sent}px` : readText(sent)
}

export const usePluginWebviewIframeListener = pluginEventListener(
    "webview:iframe",
    readRecord({ slot: readText, content: readText, options: (sent) => readOptions(sent ?? {}) }),
)
export const usePluginWebviewCloseListener = pluginEventListener("webview:close", readRecord({ webviewId: readText }))
