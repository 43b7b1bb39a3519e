import { contextBridge } from "../electron"
import { createFakeMpvVorta } from "./fake-mpv-vorta"

/** Also exposes the functions by which a test controls the fake player, as `window.mpvVortaOrders`. */
export function exposeMpvVorta() {
    const { bridge, orders } = createFakeMpvVorta()
    contextBridge.exposeInMainWorld("mpvVorta", bridge)
    contextBridge.exposeInMainWorld("mpvVortaOrders", orders)
}
