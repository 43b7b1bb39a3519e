import { readAnything, readList, readNothing, readRecord, readText } from "@/core/socket/plugin-event-reader"
import { pluginEventListener } from "./plugin-event-hooks"

export const usePluginDebugLogListener = pluginEventListener(
    "debug:log",
    readRecord({ level: readText, message: readText, values: readList(readAnything), at: readText }),
)
export const usePluginDebugClearListener = pluginEventListener("debug:clear", readNothing)
