import type { BrowserWindow } from "electron"
import { createScopedLogger, formatError } from "./log"

const log = createScopedLogger("Window")

/** Settles when the page has loaded or never will. */
export const loadPage = (window: BrowserWindow, address: string) =>
    window.loadURL(address).catch((error) => log.error("Failed to load", address, formatError(error)))
