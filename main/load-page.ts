import type { BrowserWindow } from "electron"
import { createScopedLogger, formatError } from "./log"

const log = createScopedLogger("Window")

/** Resolves when the page has loaded or failed to load. */
export const loadPage = (window: BrowserWindow, address: string) =>
    window.loadURL(address).catch((error) => log.error("Failed to load", address, formatError(error)))
