import { pluginEventListener } from "./plugin-event-hooks"

export const usePluginDebugLogListener = pluginEventListener("debug:log")
export const usePluginDebugClearListener = pluginEventListener("debug:clear")
