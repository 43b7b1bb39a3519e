import { useEffect, useState } from "react"

/**
 * Returns the URL of the desktop application's pages that embed a trailer, without the video's ID at the end. Undefined
 * in browsers, and until the port is known.
 */
export function useLocalEmbedAddress(): { embedAddress?: string } {
    const [port, setPort] = useState<number>()

    useEffect(() => {
        window.desktopBridge?.localServer.getPort().then(setPort, () => setPort(undefined))
    }, [])

    return { embedAddress: port ? `http://127.0.0.1:${port}/player/` : undefined }
}
