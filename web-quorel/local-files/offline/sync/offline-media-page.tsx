import { useAtomValue } from "jotai"
import { useCallback, useState } from "react"
import { useGetLibraryCollection } from "@/core/api/anime-collection"
import { useGetMangaCollection } from "@/core/api/manga"
import {
    useLocalGetHasLocalChanges,
    useLocalGetLocalStorageSize,
    useLocalGetTrackedMediaItems,
} from "@/core/api/offline-sync"
import type { LocalSyncQueueState } from "@/core/records/offline-sync"
import { useConnectionLoss } from "@/core/socket/use-connection-loss"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { libraryCollectionWithLocalFilesAtom } from "@/core/state/library-collection"
import { useIsSimulatedUser } from "@/core/state/server-status"
import { Alert } from "@/ui/feedback/alert"
import { joinRequests } from "@/ui/feedback/join-requests"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { RequestContent } from "@/ui/feedback/request-content"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageHeader } from "@/ui/layout/page-header"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { describeUnsaved } from "./describe-unsaved"
import { LocalChangesAlert } from "./local-changes-alert"
import { OfflineModeButton } from "./offline-mode-button"
import { countUnsaved } from "./savable-lists"
import { pickSavedMedia } from "./saved-media"
import { SavedMediaDialog } from "./saved-media-dialog"
import { SavedMediaGrid } from "./saved-media-grid"
import { SyncDialog } from "./sync-dialog"
import { useSyncActions } from "./use-sync-actions"

/** Shows the media that are saved for offline use, and lets the user sync them with AniList. */
export function OfflineMediaPage() {
    const request = useLocalGetTrackedMediaItems()
    const { data: items } = request
    const { data: hasLocalChanges } = useLocalGetHasLocalChanges()
    const { data: storageSize } = useLocalGetLocalStorageSize()
    const mangaCollection = useGetMangaCollection()
    const libraryRequest = useGetLibraryCollection({ refetchOnMount: false })
    const library = useAtomValue(libraryCollectionWithLocalFilesAtom) ?? libraryRequest.data
    const isSimulatedUser = useIsSimulatedUser()

    const [queue, setQueue] = useState<LocalSyncQueueState | null>()
    useWebsocketMessageListener({ type: "sync-local-queue-state", onMessage: setQueue })
    useWebsocketMessageListener({ type: "sync-local-finished", onMessage: setQueue })
    useConnectionLoss(useCallback(() => setQueue(null), []))
    const [isSyncDialogOpen, setSyncDialogOpen] = useState(false)
    const actions = useSyncActions(() => setSyncDialogOpen(false))

    if (request.isLoading) return <LoadingSpinner />
    if (isSimulatedUser) {
        return (
            <LuffyError title="Not authenticated">This feature is only available for authenticated users.</LuffyError>
        )
    }

    const anime = pickSavedMedia(items ?? [], "anime")
    const manga = pickSavedMedia(items ?? [], "manga")
    const unsavedAnime = countUnsaved(library, anime)
    const unsavedManga = countUnsaved(mangaCollection.data, manga)
    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper className="space-y-section px-gutter pt-4 pb-16">
                <div className="space-y-stack">
                    <div className="pb-2">
                        <OfflineModeButton />
                    </div>
                    <PageHeader
                        title="Offline media"
                        description="View the media you've saved locally for offline use."
                    >
                        <SyncDialog isOpen={isSyncDialogOpen} setOpen={setSyncDialogOpen} actions={actions} />
                        <SavedMediaDialog
                            items={items}
                            anime={joinRequests([libraryRequest], library)}
                            manga={mangaCollection}
                        />
                    </PageHeader>
                    {items && unsavedAnime + unsavedManga > 0 && (
                        <Alert intent="info-basic">{describeUnsaved(unsavedAnime, unsavedManga)}</Alert>
                    )}
                    {storageSize && (
                        <p className="text-muted text-sm tabular-nums">
                            Local storage size: <span className="text-foreground">{storageSize}</span>
                        </p>
                    )}
                    {hasLocalChanges && <LocalChangesAlert actions={actions} />}
                </div>
                <RequestContent request={request} explanation="Could not load the saved media">
                    {() => items?.length === 0 && <LuffyError title="No tracked media" />}
                </RequestContent>
                <SavedMediaGrid type="anime" media={anime} tasks={queue?.animeTasks} />
                <SavedMediaGrid type="manga" media={manga} tasks={queue?.mangaTasks} />
            </PageWrapper>
        </>
    )
}
