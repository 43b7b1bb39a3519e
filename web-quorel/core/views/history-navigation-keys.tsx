import { useEffect } from "react"
import { isEditableTarget } from "../browser/editable-target"
import { useRouter } from "../navigation/router"

/** Alt, on macOS Command, with the left or right arrow goes through the page history. */
export function HistoryNavigationKeys(): null {
    const { back, forward } = useRouter()

    useEffect(() => {
        const platform = window.desktopBridge?.platform
        if (!platform) return
        const modifier = platform === "darwin" ? "metaKey" : "altKey"
        const destinations = new Map([
            ["ArrowLeft", back],
            ["ArrowRight", forward],
        ])

        function navigate(event: KeyboardEvent): void {
            const go = destinations.get(event.key)
            const modifiers = ["altKey", "ctrlKey", "metaKey", "shiftKey"] as const
            const isBound = modifiers.every((name) => event[name] === (name === modifier))
            if (!go || !isBound || isEditableTarget(event.target)) return
            event.preventDefault()
            event.stopPropagation()
            go()
        }

        document.addEventListener("keydown", navigate)
        return () => document.removeEventListener("keydown", navigate)
    }, [back, forward])

    return null
}
