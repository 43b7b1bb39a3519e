import { atom } from "jotai"

const EMPTY_TRAY_DELAY = 3000

/**
 * True once a plugin runs, or after a delay. Without plugins, the tray is empty, so the rest of the page loads first.
 */
export const shouldLoadPluginTrayAtom = atom(false)

shouldLoadPluginTrayAtom.onMount = (setShouldLoad) => {
    const timer = setTimeout(() => setShouldLoad(true), EMPTY_TRAY_DELAY)
    return () => clearTimeout(timer)
}
