import { useMutation } from "@tanstack/react-query"
import { usePendingChanges } from "@/core/api/record-change"
import { useSaveSettings } from "@/core/api/settings"
import { useSaveDebridSettings, useSaveTorrentstreamSettings } from "@/core/api/settings-record"
import { inOrder, invalidate } from "@/core/api/success-steps"
import { toast } from "@/core/browser/toast"
import { useServerStatus } from "@/core/state/server-status"

export type LibrarySource = "local" | "stream"

const refetchLibrary = inOrder(
    invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
    invalidate("ANIME_ENTRIES", "GetMissingEpisodes"),
)

const SAVE_KEY = ["library-source"]

/**
 * Reads and changes whether the library includes streamed anime. Each way of streaming has its own setting for this.
 */
export function useLibrarySource() {
    const { settings, torrentstreamSettings, debridSettings } = useServerStatus() ?? {}
    const { mutateAsync: saveSettings } = useSaveSettings()
    const { mutateAsync: saveTorrentstream } = useSaveTorrentstreamSettings()
    const { mutateAsync: saveDebrid } = useSaveDebridSettings()
    const includesStreamed =
        torrentstreamSettings?.includeInLibrary ||
        debridSettings?.includeDebridStreamInLibrary ||
        settings?.library?.includeOnlineStreamingInLibrary

    const { mutate: setSource } = useMutation({ mutationKey: SAVE_KEY, mutationFn: save })
    const [chosen] = usePendingChanges<LibrarySource>(SAVE_KEY)

    async function save(source: LibrarySource): Promise<void> {
        const isIncluded = source === "stream"
        // Each of these mutations reports its own error.
        const saves = await Promise.allSettled([
            saveSettings({ includeOnlineStreamingInLibrary: isIncluded }),
            saveTorrentstream({ includeInLibrary: isIncluded }),
            saveDebrid({ includeDebridStreamInLibrary: isIncluded }),
        ])
        // Refetch even if a request has failed, because the others may have changed the library.
        void refetchLibrary(undefined, undefined)
        if (saves.every(({ status }) => status === "fulfilled")) toast.success("Settings saved")
    }

    return {
        /** The chosen source while it is being saved, otherwise the stored one. */
        source: chosen ?? (includesStreamed ? "stream" : "local"),
        setSource,
        isSaving: chosen !== undefined,
    }
}
