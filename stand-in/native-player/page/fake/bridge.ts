import { contextBridge } from "../electron"
import { createFakeMpvVorta } from "./fake-mpv-vorta"

/** The test's orders lie beside the bridge, as `window.mpvVortaOrders`. */
export function exposeMpvVorta() {
    const { bridge, orders } = createFakeMpvVorta()
    contextBridge.exposeInMainWorld("mpvVorta", bridge)
    contextBridge.exposeInMainWorld("mpvVortaOrders", orders)
}
