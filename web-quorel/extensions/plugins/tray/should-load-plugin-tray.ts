import { atom } from "jotai"

const EMPTY_TRAY_DELAY = 3000

/**
 * Whether to load the tray. Without a running plugin, the tray is empty and loads after a delay, so that the rest of
 * the page loads first.
 */
export const shouldLoadPluginTrayAtom = atom(false)

shouldLoadPluginTrayAtom.onMount = (setShouldLoad) => {
    const timer = setTimeout(() => setShouldLoad(true), EMPTY_TRAY_DELAY)
    return () => clearTimeout(timer)
}
