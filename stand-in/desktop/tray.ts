import { EventEmitter } from "node:events"
import type { Menu } from "./menu"

let shownTray: Tray | undefined

export function getTray() {
    if (!shownTray) throw new Error("There is no tray icon")
    return shownTray
}

export class Tray extends EventEmitter {
    #menu: Menu | undefined

    constructor() {
        super()
        shownTray = this
    }

    setToolTip() {}

    setContextMenu(menu: Menu) {
        this.#menu = menu
    }

    choose(item: string) {
        if (!this.#menu) throw new Error("The tray icon has no menu")
        this.#menu.choose(item)
    }

    popUpContextMenu(menu: Menu) {
        menu.popup()
    }
}
