import { useEffect, useState } from "react"

/**
 * Requests permission to embed the URL, and returns the URL after the response. Until then, returns the previous URL. A
 * URL that isn't allowed is returned, too, but its webview stays empty.
 */
export function useEmbeddableAddress(address: string): string {
    const [settled, setSettled] = useState("")

    useEffect(() => {
        let isCurrent = true
        const settle = () => {
            if (isCurrent) setSettled(address)
        }
        if (address) window.desktopBridge?.localServer.allowWebviewOrigin(address).then(settle, settle)
        return () => {
            isCurrent = false
        }
    }, [address])

    return address && settled
}
