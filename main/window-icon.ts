import { join } from "node:path"
import { app } from "electron"

/**
 * Returns the icon option for a new window. Only Linux needs it, because elsewhere windows use the icon of the
 * executable.
 */
export const windowIcon = () =>
    process.platform === "linux" ? { icon: join(app.getAppPath(), "assets/icon.png") } : {}
