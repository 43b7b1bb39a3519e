import { ClipboardList, Link, Lock, LockOpen, Unlink } from "lucide-react"
import { memo, useState } from "react"
import { loadMediaFiles } from "@/core/api/file-locks"
import { useLibraryFileUrl } from "@/core/api/library-file-urls"
import { useUnmatchLocalFile, useUpdateLocalFileData, useUpdateLocalFiles } from "@/core/api/localfiles"
import { copyToClipboard } from "@/core/browser/clipboard"
import { toast } from "@/core/browser/toast"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { LocalFile } from "@/core/records/local-file"
import { AnimeEpisodeInfoModal } from "@/entry/episodes/anime-episode-info-modal"
import { EpisodeActionsMenu, PlayExternallyItem } from "@/entry/episodes/episode-actions-menu"
import { EpisodeGridItem } from "@/entry/episodes/episode-grid-item"
import { getEpisodeGridItemValues } from "@/entry/episodes/episode-grid-item-values"
import { useLockToggle } from "@/entry/files/use-lock-toggle"
import { PluginEpisodeGridItemMenuItems } from "@/extensions/places"
import { useExternalPlayerLink } from "@/playback/start/use-external-player-link"
import { IconButton } from "@/ui/feedback/button"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { DropdownMenuItem, DropdownMenuSeparator } from "@/ui/overlays/dropdown-menu"
import { EpisodeMetadataModal } from "./episode-metadata-modal"

export interface LibraryEpisodeItemProps {
    episode: AnimeEntryEpisode
    media: AnimeMedia
    isWatched?: boolean
    watchedProgress?: number
    percentageComplete?: number
    onPlay?: (episode: AnimeEntryEpisode) => void
    /** If undefined, the menu doesn't contain this action. */
    onPlayExternally?: (episode: AnimeEntryEpisode) => void
}

/** An episode in the library, with actions for its file. */
export const LibraryEpisodeItem = memo(function LibraryEpisodeItem({
    episode,
    media,
    isWatched = false,
    watchedProgress,
    percentageComplete,
    onPlay,
    onPlayExternally,
}: LibraryEpisodeItemProps) {
    const [isCorrecting, setCorrecting] = useState(false)
    const { localFile, episodeMetadata, type } = episode
    const paths = localFile?.path ? [localFile.path] : []
    const files = useUpdateLocalFiles()
    const unmatching = useUnmatchLocalFile()
    const metadata = useUpdateLocalFileData(() => loadMediaFiles(media.id ?? 0))
    const [isLocked, toggleLock] = useLockToggle(localFile, !!localFile?.locked, (isToBeLocked) =>
        files.mutateAsync({ paths, action: isToBeLocked ? "lock" : "unlock" }),
    )
    // Keep showing the loading state after the file is unmatched, until its episode is removed from the list.
    const [isLeaving, setLeaving] = useResettingState(localFile, false)
    const { isFiller, length, anidbId } = episodeMetadata ?? {}
    const isOnCovenaHost = episode._isCovenaEpisode === true
    const hasMoreToTell = !!anidbId && (type === "main" || type === "special")

    return (
        <>
            <EpisodeGridItem
                {...getEpisodeGridItemValues(episode)}
                media={media}
                fileName={localFile?.name}
                isWatched={isWatched}
                isFiller={isFiller}
                length={length}
                percentageComplete={percentageComplete}
                watchedProgress={watchedProgress}
                onClick={() => onPlay?.(episode)}
                action={
                    <>
                        {!isOnCovenaHost && (
                            <IconButton
                                aria-label={isLocked ? "Unlock the file" : "Lock the file"}
                                intent={isLocked ? "success-basic" : "warning-basic"}
                                size="xs"
                                icon={isLocked ? <Lock /> : <LockOpen />}
                                loading={files.isPending || unmatching.isPending || isLeaving}
                                disabled={!localFile}
                                onClick={toggleLock}
                            />
                        )}
                        <EpisodeActionsMenu>
                            {!isOnCovenaHost && (
                                <DropdownMenuItem disabled={!localFile} onSelect={() => setCorrecting(true)}>
                                    <ClipboardList aria-hidden="true" /> Update metadata
                                </DropdownMenuItem>
                            )}
                            {localFile && <CopyStreamUrlItem file={localFile} isOnCovenaHost={isOnCovenaHost} />}
                            {onPlayExternally && <PlayExternallyItem onSelect={() => onPlayExternally(episode)} />}
                            {!isOnCovenaHost && (
                                <>
                                    <PluginEpisodeGridItemMenuItems
                                        isDropdownMenu={false}
                                        type="library"
                                        episode={episode}
                                    />
                                    <DropdownMenuSeparator />
                                    <DropdownMenuItem
                                        disabled={!localFile}
                                        className="text-orange-300 focus:text-orange-200"
                                        onSelect={() => {
                                            if (localFile)
                                                unmatching.mutate(localFile, { onSuccess: () => setLeaving(true) })
                                        }}
                                    >
                                        <Unlink aria-hidden="true" /> Unmatch
                                    </DropdownMenuItem>
                                </>
                            )}
                        </EpisodeActionsMenu>
                        {hasMoreToTell && <AnimeEpisodeInfoModal episode={episode} />}
                    </>
                }
            />
            <EpisodeMetadataModal
                episode={episode}
                isOpen={isCorrecting}
                onOpenChange={setCorrecting}
                isSaving={metadata.isPending}
                onSave={(changes) =>
                    metadata.mutate(
                        { path: localFile?.path, metadata: changes },
                        { onSuccess: () => setCorrecting(false) },
                    )
                }
            />
        </>
    )
})

function CopyStreamUrlItem({ file, isOnCovenaHost }: { file: LocalFile; isOnCovenaHost: boolean }) {
    const { encodePath } = useExternalPlayerLink()
    const getLibraryFileUrl = useLibraryFileUrl()

    async function copy() {
        try {
            await copyToClipboard(await getLibraryFileUrl({ path: file.path ?? "", isOnCovenaHost, encodePath }))
            toast.info("Stream URL copied")
        } catch {
            toast.error("The stream URL could not be copied")
        }
    }
    return (
        <DropdownMenuItem onSelect={() => void copy()}>
            <Link aria-hidden="true" /> Copy stream URL
        </DropdownMenuItem>
    )
}
