import { atom } from "jotai"

const EMPTY_TRAY_DELAY = 3000

/** Nobody waits for an empty tray: until a plugin runs, the page loads all else before it. */
export const pluginTrayDueAtom = atom(false)

pluginTrayDueAtom.onMount = (setDue) => {
    const timer = setTimeout(() => setDue(true), EMPTY_TRAY_DELAY)
    return () => clearTimeout(timer)
}
