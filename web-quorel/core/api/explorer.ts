import { mutation } from "./hook-factories"

/** Opens a path in the file manager of the server's machine. */
export const useOpenInExplorer = mutation("EXPLORER", "OpenInExplorer").sends<{ path: string }>()
