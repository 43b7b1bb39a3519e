import { readGivenId, readNothing, readRecord, readText } from "@/core/socket/plugin-event-reader"
import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginScreenChangedEvent = pluginEventSender("ScreenChanged", "screen:changed")
export const usePluginDOMViewportSizeEvent = pluginEventSender("DOMViewportSize", "dom:viewport-size")
export const usePluginMarketplaceGetURLResultEvent = pluginEventSender(
    "MarketplaceGetURLResult",
    "marketplace:get-url-result",
)

export const usePluginScreenNavigateToListener = pluginEventListener(
    "screen:navigate-to",
    readRecord({ path: readText }),
)
export const usePluginScreenReloadListener = pluginEventListener("screen:reload", readNothing)
export const usePluginScreenGetCurrentListener = pluginEventListener("screen:get-current", readNothing)
export const usePluginDOMGetViewportSizeListener = pluginEventListener("dom:get-viewport-size", readNothing)
export const usePluginDOMClipboardWriteListener = pluginEventListener(
    "dom:clipboard:write",
    readRecord({ text: readText }),
)
export const usePluginMarketplaceGetURLListener = pluginEventListener(
    "marketplace:get-url",
    readRecord({ requestId: readGivenId }),
)
export const usePluginMarketplaceSetURLListener = pluginEventListener(
    "marketplace:set-url",
    readRecord({ url: readText }),
)
