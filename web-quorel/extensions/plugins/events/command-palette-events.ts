import type { PluginCommandPaletteItem } from "@/core/records/plugin-modal"
import { readGivenId, readList, readNothing, readRecord, readText } from "@/core/socket/plugin-event-reader"
import { asNodes } from "../components/plugin-properties"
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

const readItem = readRecord<PluginCommandPaletteItem>({
    id: readGivenId,
    value: readText,
    label: readText,
    components: asNodes,
    heading: readText,
    filterType: readText,
})

export const usePluginCommandPaletteInfoListener = pluginEventListener(
    "command-palette:info",
    readRecord({ keyboardShortcut: readText, placeholder: readText }),
)
export const usePluginCommandPaletteUpdatedListener = pluginEventListener(
    "command-palette:updated",
    readRecord({ items: readList(readItem), placeholder: readText }),
)
export const usePluginCommandPaletteOpenListener = pluginEventListener("command-palette:open", readNothing)
export const usePluginCommandPaletteCloseListener = pluginEventListener("command-palette:close", readNothing)
export const usePluginCommandPaletteGetInputListener = pluginEventListener("command-palette:get-input", readNothing)
export const usePluginCommandPaletteSetInputListener = pluginEventListener(
    "command-palette:set-input",
    readRecord({ value: readText }),
)
