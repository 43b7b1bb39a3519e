import { join } from "node:path"
import { app } from "electron"

/** The option for a new window. Elsewhere than on Linux, windows have the icon of their program. */
export const windowIcon = () =>
    process.platform === "linux" ? { icon: join(app.getAppPath(), "assets/icon.png") } : {}
