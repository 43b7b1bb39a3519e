import { join } from "node:path"
import { app } from "electron"

/**
 * Returns the icon option for a new window. Only Linux needs the option; on other systems, windows use the
 * application's own icon.
 */
export const windowIcon = () =>
    process.platform === "linux" ? { icon: join(app.getAppPath(), "assets/icon.png") } : {}
