import type { MenuItemConstructorOptions } from "electron"
import { BrowserWindow } from "./browser-window"

/** The menu that opened last. */
let openMenu: Menu | undefined

export const getOpenMenu = () => openMenu

/** A menu that isn't displayed. Tests can read its items and choose one through `DriverCommands`. */
export class Menu {
    static buildFromTemplate(items: MenuItemConstructorOptions[]) {
        return new Menu(items)
    }

    private constructor(readonly items: MenuItemConstructorOptions[]) {}

    popup() {
        openMenu = this
    }

    choose(name: string) {
        const item = this.items.find(({ id, label }) => id === name || label === name)
        if (!item || item.enabled === false) throw new Error(`The menu has no item "${name}" that can be chosen`)
        if (item.role) {
            void BrowserWindow.getFocusedWindow()?.webContents.command("Input.dispatchKeyEvent", {
                type: "rawKeyDown",
                commands: [item.role],
            })
        } else {
            ;(item.click as (() => void) | undefined)?.()
        }
    }
}
