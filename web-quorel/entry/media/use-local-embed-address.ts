import { useEffect, useState } from "react"

/**
 * Returns the base URL of the desktop application's trailer pages, to which a video's ID is appended. Undefined in
 * browsers, and until the port is known.
 */
export function useLocalEmbedAddress(): { embedAddress?: string } {
    const [port, setPort] = useState<number>()

    useEffect(() => {
        window.desktopBridge?.localServer.getPort().then(setPort, () => setPort(undefined))
    }, [])

    return { embedAddress: port ? `http://127.0.0.1:${port}/player/` : undefined }
}
