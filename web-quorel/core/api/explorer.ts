import { mutation } from "./hook-factories"

/** The server opens the path in its system's file manager. */
export const useOpenInExplorer = mutation("EXPLORER", "OpenInExplorer").sends<{ path: string }>()
