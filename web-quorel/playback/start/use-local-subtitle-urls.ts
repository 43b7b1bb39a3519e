import { API_ENDPOINTS } from "@/core/api/endpoints"
import { encodeFilePath, useLibraryFileUrl } from "@/core/api/library-file-urls"
import { useTovFetch } from "@/core/api/server-mutation"
import { createLogger } from "@/core/browser/logger"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const log = createLogger("MEDIALINKS")

/** Finds the subtitle files beside a film. An outside player opens what it gives. */
export function useLocalSubtitleUrls() {
    const { tovFetch } = useTovFetch()
    const getLibraryFileUrl = useLibraryFileUrl()

    return useLatestCallback(async (path: string, encodePath: boolean): Promise<string[]> => {
        const { endpoint } = API_ENDPOINTS.MEDIASTREAM.MediastreamLocalSubtitles
        try {
            const address = `${endpoint}?path=${encodeFilePath(path, encodePath)}`
            const files = await tovFetch<{ path?: string | null }[]>(address, "GET")
            return await Promise.all(
                (files ?? []).flatMap((file) => (file.path ? getLibraryFileUrl({ path: file.path, encodePath }) : [])),
            )
        } catch (error) {
            log.warning("Failed to get local subtitle files", error)
            return []
        }
    })
}
