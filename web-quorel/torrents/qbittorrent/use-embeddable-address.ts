import { useEffect, useState } from "react"

/**
 * Returns the URL once the main process has responded to the request to allow embedding it. Until then, returns the
 * previous URL. The response itself doesn't matter, because a rejected page just stays empty.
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
