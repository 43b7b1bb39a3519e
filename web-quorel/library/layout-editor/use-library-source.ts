import { useMutation } from "@tanstack/react-query"
import { useSaveDebridSettings } from "@/core/api/debrid"
import { reportFailedMutation } from "@/core/api/failure-toasts"
import { useChangesUnderWay } from "@/core/api/record-change"
import { useSaveSettings } from "@/core/api/settings"
import { loadStatus } from "@/core/api/status"
import { inOrder, invalidate } from "@/core/api/success-steps"
import { useSaveTorrentstreamSettings } from "@/core/api/torrentstream"
import type { SettingsGroups } from "@/core/records/server-settings"
import { useServerStatus } from "@/core/state/server-status"

export type LibrarySource = "local" | "stream"

const refetchLibrary = inOrder(
    invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
    invalidate("ANIME_ENTRIES", "GetMissingEpisodes"),
)

const SAVE_KEY = ["library-source"]

/** Whether the library also holds what the user streams. Each way of streaming has a setting of its own for it. */
export function useLibrarySource() {
    const { settings, torrentstreamSettings, debridSettings } = useServerStatus() ?? {}
    const { mutateAsync: saveSettings } = useSaveSettings()
    const { mutateAsync: saveTorrentstream } = useSaveTorrentstreamSettings()
    const { mutateAsync: saveDebrid } = useSaveDebridSettings()
    const includesStreamed =
        torrentstreamSettings?.includeInLibrary ||
        debridSettings?.includeDebridStreamInLibrary ||
        settings?.library?.includeOnlineStreamingInLibrary

    const { mutate: setSource } = useMutation({
        mutationKey: SAVE_KEY,
        mutationFn: save,
        onError: reportFailedMutation,
    })
    const [chosen] = useChangesUnderWay<LibrarySource>(SAVE_KEY)

    /** Each operation replaces a whole record, so the choice is laid over what the server has now. */
    async function save(source: LibrarySource): Promise<void> {
        const isIncluded = source === "stream"
        const current = (await loadStatus()) ?? {}
        const { autoDownloader, updatedAt, ...groups } = current.settings ?? {}
        const library = { ...groups.library, includeOnlineStreamingInLibrary: isIncluded }
        const saves = await Promise.allSettled([
            saveSettings({ ...groups, library } as SettingsGroups),
            saveTorrentstream({ settings: { ...current.torrentstreamSettings, includeInLibrary: isIncluded } }),
            saveDebrid({ settings: { ...current.debridSettings, includeDebridStreamInLibrary: isIncluded } }),
        ])
        // Each failed request has reported itself.
        if (saves.every(({ status }) => status === "fulfilled")) void refetchLibrary(undefined, undefined)
    }

    return {
        /** The chosen one while it is sent, then what the server has. */
        source: chosen ?? (includesStreamed ? "stream" : "local"),
        setSource,
        isSaving: chosen !== undefined,
    }
}
