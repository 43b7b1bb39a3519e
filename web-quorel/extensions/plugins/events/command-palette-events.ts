import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginListCommandPalettesEvent = pluginEventSender("ListCommandPalettes", "command-palette:list")
export const usePluginCommandPaletteOpenedEvent = pluginEventSender("CommandPaletteOpened", "command-palette:opened")
export const usePluginCommandPaletteClosedEvent = pluginEventSender("CommandPaletteClosed", "command-palette:closed")
export const usePluginRenderCommandPaletteEvent = pluginEventSender("RenderCommandPalette", "command-palette:render")
export const usePluginCommandPaletteInputEvent = pluginEventSender("CommandPaletteInput", "command-palette:input")
export const usePluginCommandPaletteItemSelectedEvent = pluginEventSender(
    "CommandPaletteItemSelected",
    "command-palette:item-selected",
)

export const usePluginCommandPaletteInfoListener = pluginEventListener("command-palette:info")
export const usePluginCommandPaletteUpdatedListener = pluginEventListener("command-palette:updated")
export const usePluginCommandPaletteOpenListener = pluginEventListener("command-palette:open")
export const usePluginCommandPaletteCloseListener = pluginEventListener("command-palette:close")
export const usePluginCommandPaletteGetInputListener = pluginEventListener("command-palette:get-input")
export const usePluginCommandPaletteSetInputListener = pluginEventListener("command-palette:set-input")
