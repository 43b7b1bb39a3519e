import { contextBridge } from "electron"

export function exposeMpvVorta() {
    contextBridge.exposeInMainWorld("mpvVorta", {})
}
