import { useCallback } from "react"
import { getServerBaseUrl } from "./server-address"
import { useServerPassword } from "./signed-urls"

interface LibraryFile {
    /** Absolute, on the machine that holds the library. */
    path: string
    /** Such a host takes the path as base64 only. */
    isOnCovenaHost?: boolean | null
    /** Sends the path as base64, else with percent signs. */
    encodePath?: boolean
}

/** Gives the function that builds the address from which a file of the library can be played or downloaded. */
export function useLibraryFileUrl(): (file: LibraryFile) => Promise<string> {
    const { getHMACTokenQueryParam } = useServerPassword()
    return useCallback(
        async ({ path, isOnCovenaHost, encodePath = false }) => {
            const endpoint = isOnCovenaHost ? "/api/v1/covena/stream" : "/api/v1/mediastream/file"
            const query = isOnCovenaHost
                ? `?type=file&path=${encodeFilePath(path, true)}`
                : `?path=${encodeFilePath(path, encodePath)}`
            return getServerBaseUrl() + endpoint + query + (await getHMACTokenQueryParam(endpoint, "&"))
        },
        [getHMACTokenQueryParam],
    )
}

/** A path as the server's addresses hold it: of base64, only the sign that would be read as a blank is escaped. */
export function encodeFilePath(path: string, asBase64: boolean): string {
    if (!asBase64) return encodeURIComponent(path)
    return btoa(String.fromCharCode(...new TextEncoder().encode(path))).replaceAll("+", "%2B")
}
