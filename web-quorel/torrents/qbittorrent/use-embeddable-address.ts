import { useEffect, useState } from "react"

/**
 * The address, once the main process has been asked to let the window embed it. Whether it agrees or not: what it
 * refuses stays empty. Until then the one before.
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
