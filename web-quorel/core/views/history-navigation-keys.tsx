import { useKeyBinding } from "../browser/use-key-binding"
import { useRouter } from "../navigation/router"

/** Alt, on macOS Command, with the left or right arrow goes through the page history. */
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
