import { contextBridge } from "../electron"
import { createFakeMpvVorta } from "./fake-mpv-vorta"

/** Also exposes `window.mpvVortaOrders`, with which a test controls the fake player. */
export function exposeMpvVorta() {
    const { bridge, orders } = createFakeMpvVorta()
    contextBridge.exposeInMainWorld("mpvVorta", bridge)
    contextBridge.exposeInMainWorld("mpvVortaOrders", orders)
}
