import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginScreenChangedEvent = pluginEventSender("ScreenChanged", "screen:changed")
export const usePluginDOMViewportSizeEvent = pluginEventSender("DOMViewportSize", "dom:viewport-size")
export const usePluginMarketplaceGetURLResultEvent = pluginEventSender(
    "MarketplaceGetURLResult",
    "marketplace:get-url-result",
)

export const usePluginScreenNavigateToListener = pluginEventListener("screen:navigate-to")
export const usePluginScreenReloadListener = pluginEventListener("screen:reload")
export const usePluginScreenGetCurrentListener = pluginEventListener("screen:get-current")
export const usePluginDOMGetViewportSizeListener = pluginEventListener("dom:get-viewport-size")
export const usePluginDOMClipboardWriteListener = pluginEventListener("dom:clipboard:write")
export const usePluginMarketplaceGetURLListener = pluginEventListener("marketplace:get-url")
export const usePluginMarketplaceSetURLListener = pluginEventListener("marketplace:set-url")
