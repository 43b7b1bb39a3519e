import { useSaveDebridSettings } from "@/core/api/debrid"
import { useSaveSettings } from "@/core/api/settings"
import { inOrder, invalidate } from "@/core/api/success-steps"
import { useSaveTorrentstreamSettings } from "@/core/api/torrentstream"
import type { SettingsGroups } from "@/core/records/server-settings"
import { useServerStatus } from "@/core/state/server-status"

export type LibrarySource = "local" | "stream"

const refetchLibrary = inOrder(
    invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
    invalidate("ANIME_ENTRIES", "GetMissingEpisodes"),
)

/** Whether the library also holds what the user streams. Each way of streaming has a setting of its own for it. */
export function useLibrarySource() {
    const { settings, torrentstreamSettings, debridSettings } = useServerStatus() ?? {}
    const general = useSaveSettings()
    const torrentstream = useSaveTorrentstreamSettings()
    const debrid = useSaveDebridSettings()
    const includesStreamed =
        torrentstreamSettings?.includeInLibrary ||
        debridSettings?.includeDebridStreamInLibrary ||
        settings?.library?.includeOnlineStreamingInLibrary

    async function save(isIncluded: boolean) {
        const { autoDownloader, updatedAt, ...groups } = settings ?? {}
        const library = { ...groups.library, includeOnlineStreamingInLibrary: isIncluded }
        await Promise.all([
            general.mutateAsync({ ...groups, library } as SettingsGroups),
            torrentstream.mutateAsync({ settings: { ...torrentstreamSettings, includeInLibrary: isIncluded } }),
            debrid.mutateAsync({ settings: { ...debridSettings, includeDebridStreamInLibrary: isIncluded } }),
        ])
        await refetchLibrary(undefined, undefined)
    }

    return {
        source: (includesStreamed ? "stream" : "local") as LibrarySource,
        isSaving: general.isPending || torrentstream.isPending || debrid.isPending,
        setSource(source: LibrarySource) {
            // Each failed request has reported itself.
            save(source === "stream").catch(() => {})
        },
    }
}
