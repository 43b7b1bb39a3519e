/*
 * Shows a warning when the cache layer status says that AniList isn't being used.
 */
import { useGetAnilistCacheLayerStatus } from "@/core/api/anilist-cache-layer"
import { Alert } from "@/ui/feedback/alert"

export function AnilistDownAlert() {
    const { data: isAnilistUsed, isLoading } = useGetAnilistCacheLayerStatus()
    // The status is undefined while loading, which would otherwise count as not used and flash the
    // warning.
    if (isLoading || isAnilistUsed) return null
    return (
        <Alert intent="warning">
            <p>The AniList API is not working. All requests will be served from the cache.</p>
            <p>You can disable this in the app settings.</p>
        </Alert>
    )
}
