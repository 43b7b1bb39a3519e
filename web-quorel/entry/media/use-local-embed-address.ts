import { useEffect, useState } from "react"

/**
 * Where the desktop edition serves the pages that frame a trailer, up to the video's id. Absent until the port is known,
 * and in a browser.
 */
export function useLocalEmbedAddress(): { embedAddress?: string } {
    const [port, setPort] = useState<number>()

    useEffect(() => {
        window.desktopBridge?.localServer.getPort().then(setPort, () => setPort(undefined))
    }, [])

    return { embedAddress: port ? `http://127.0.0.1:${port}/player/` : undefined }
}
