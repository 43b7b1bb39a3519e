import { contextBridge } from "../electron"
import { createFakeMpvVorta } from "./fake-mpv-vorta"

/** Exposes the fake player as `window.mpvVorta`, and `window.mpvVortaOrders`, with which a test controls it. */
export function exposeMpvVorta() {
    const { bridge, orders } = createFakeMpvVorta()
    contextBridge.exposeInMainWorld("mpvVorta", bridge)
    contextBridge.exposeInMainWorld("mpvVortaOrders", orders)
}
