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

/** Absent until all of them are there. */
export function useMediaTokens(): MediaTokens | undefined {
    const { getHMACTokenQueryParam } = useServerPassword()
    const [tokens, setTokens] = useState<MediaTokens>()

    useEffect(() => {
        let isOver = false
        void Promise.all([
            getHMACTokenQueryParam(`${FOLDER}/subs`, "?"),
            getHMACTokenQueryParam(`${FOLDER}/att`, "?"),
            getHMACTokenQueryParam(`${FOLDER}/direct`, "&"),
            getHMACTokenQueryParam(`${FOLDER}/transcode`, "?"),
        ]).then(([subtitles, fonts, direct, transcode]) => {
            if (!isOver) setTokens({ subtitles, fonts, direct, transcode })
        })
        return () => {
            isOver = true
        }
    }, [getHMACTokenQueryParam])

    return tokens
}
