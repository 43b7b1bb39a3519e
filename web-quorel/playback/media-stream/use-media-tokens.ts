import { useEffect, useState } from "react"
import { useServerPassword } from "@/core/api/signed-urls"

const FOLDER = "/api/v1/mediastream"

/** What the addresses of a stream end with, where the server has a password. */
export interface MediaTokens {
    subtitles: string
    fonts: string
    direct: string
    transcode: string
}

/** The latest ones: they are good for a day, and a moment after each answer of the server there are new ones for it. */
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
