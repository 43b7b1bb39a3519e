import { useCallback } from "react"
import { getServerBaseUrl } from "./server-address"
import { useServerPassword } from "./signed-urls"

interface LibraryFile {
    /** Absolute path on the machine that stores the library. */
    path: string
    /** Whether the file is stored on a Covena host. Its path is then always encoded as base64. */
    isOnCovenaHost?: boolean | null
    /** Whether to encode the path as base64 instead of percent-encoding it. */
    encodePath?: boolean
}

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

/**
 * Encodes a file path for the server's URLs. In base64, only "+" is escaped, because the server would read it as a
 * space.
 */
export function encodeFilePath(path: string, asBase64: boolean): string {
    if (!asBase64) return encodeURIComponent(path)
    return btoa(String.fromCharCode(...new TextEncoder().encode(path))).replaceAll("+", "%2B")
}
