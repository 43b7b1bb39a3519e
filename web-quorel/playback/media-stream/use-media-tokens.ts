import { useEffect, useState } from "react"
import { useServerPassword } from "@/core/api/signed-urls"

const FOLDER = "/api/v1/mediastream"

/** Query parameters that authorize the stream's URLs. Empty if the server has no password. */
export interface MediaTokens {
    subtitles: string
    fonts: string
    direct: string
    transcode: string
}

/**
 * Returns the tokens for the stream's URLs. `answeredAt` is the time of the server's last response. When it changes,
 * new tokens are created, because tokens expire after a day. The old tokens are returned until the new ones are ready.
 */
export function useMediaTokens(answeredAt: number) {
    const { getHMACTokenQueryParam } = useServerPassword()
    const [signed, setSigned] = useState<{ answeredAt: number; tokens: MediaTokens }>()

    useEffect(() => {
        let isOver = false
        void Promise.all([
            getHMACTokenQueryParam(`${FOLDER}/subs`, "?"),
            getHMACTokenQueryParam(`${FOLDER}/att`, "?"),
            getHMACTokenQueryParam(`${FOLDER}/direct`, "&"),
            getHMACTokenQueryParam(`${FOLDER}/transcode`, "?"),
        ]).then(([subtitles, fonts, direct, transcode]) => {
            if (!isOver) setSigned({ answeredAt, tokens: { subtitles, fonts, direct, transcode } })
        })
        return () => {
            isOver = true
        }
    }, [getHMACTokenQueryParam, answeredAt])

    return signed
}
