import { API_ENDPOINTS } from "@/core/api/endpoints"
import { encodeFilePath, useLibraryFileUrl } from "@/core/api/library-file-urls"
import { tovFetch } from "@/core/api/request"
import { useServerPassword } from "@/core/api/signed-urls"
import { createLogger } from "@/core/browser/logger"
import { redactSecrets } from "@/core/browser/redact-secrets"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const log = createLogger("MEDIALINKS")

/**
 * Returns a function that requests the subtitle files of a library file, and resolves to their URLs for an external
 * player.
 */
export function useLocalSubtitleUrls() {
    const getLibraryFileUrl = useLibraryFileUrl()
    const { getHMACTokenQueryParam } = useServerPassword()

    return useLatestCallback(async (path: string, encodePath: boolean): Promise<string[]> => {
        const { endpoint, methods } = API_ENDPOINTS.MEDIASTREAM.MediastreamLocalSubtitles
        try {
            const files = await tovFetch<{ path?: string | null }[]>({
                endpoint: `${endpoint}?path=${encodeFilePath(path, encodePath)}${await getHMACTokenQueryParam(endpoint, "&")}`,
                method: methods[0],
                asksForPassword: false,
            })
            return await Promise.all(
                (files ?? []).flatMap((file) => (file.path ? getLibraryFileUrl({ path: file.path, encodePath }) : [])),
            )
        } catch (error) {
            log.warning("Failed to get local subtitle files", redactSecrets(String(error)))
            return []
        }
    })
}
