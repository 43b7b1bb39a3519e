import { useKeyBinding } from "../browser/use-key-binding"
import { useRouter } from "../navigation/router"

/**
 * In the desktop application, goes back and forward in the history with Alt+Left and Alt+Right. On macOS, the modifier
 * is Command instead of Alt.
 */
export function HistoryNavigationKeys(): null {
    const { back, forward } = useRouter()
    const platform = window.desktopBridge?.platform
    const modifier = platform === "darwin" ? "meta" : "alt"

    useKeyBinding(platform && `${modifier}+left`, (event) => navigate(event, back))
    useKeyBinding(platform && `${modifier}+right`, (event) => navigate(event, forward))
    return null
}

function navigate(event: KeyboardEvent, go: () => void): false {
    event.stopImmediatePropagation()
    go()
    return false
}
