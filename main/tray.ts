import { join } from "node:path"
import { app, Menu, type MenuItemConstructorOptions, Tray } from "electron"
import { toggleMainWindow } from "./main-window-display"
import { state } from "./process-state"
import { cleanupAndExit } from "./shutdown"
import { recordTraySupport } from "./tray-host"

const isMac = process.platform === "darwin"

export function createTray() {
    // macOS recolors the icon to match the menu bar, because its file name ends in "Template".
    const tray = new Tray(join(app.getAppPath(), "assets", isMac ? "18x18Template.png" : "icon.png"))
    state.tray = tray
    recordTraySupport()
    tray.setToolTip("Tovarin")
    tray.on("click", toggleMainWindow)

    const removeFromDock: MenuItemConstructorOptions = {
        id: "accessory_mode",
        label: "Remove from Dock",
        click: () => app.dock?.hide(),
    }
    const menu = Menu.buildFromTemplate([
        { id: "toggle_visibility", label: "Toggle Visibility", click: toggleMainWindow },
        ...(isMac ? [removeFromDock] : []),
        { id: "quit", label: "Quit Tovarin", click: cleanupAndExit },
    ])
    // On macOS, an attached menu would also open on a left click.
    if (isMac) tray.on("right-click", () => tray.popUpContextMenu(menu))
    else tray.setContextMenu(menu)
}
