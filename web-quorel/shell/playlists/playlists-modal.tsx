import { ListPlus, Plus } from "lucide-react"
import { useEffect } from "react"
import { toast } from "@/core/browser/toast"
import type { Playlist } from "@/core/records/playlist"
import { useThemeSettings } from "@/core/state/theme-settings"
import { usePlaylistEditorManager } from "@/playback/playlists/use-playlist-editor-manager"
import { usePlaylistManager } from "@/playback/playlists/use-playlist-manager"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { Drawer } from "@/ui/overlays/drawer"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"
import { findEntry } from "./find-entry"
import { NewPlaylistModal } from "./new-playlist-modal"
import { PlaylistsList } from "./playlists-list"
import { usePlaylistCollection } from "./use-playlist-collection"

/**
 * Lists the playlists, which the user can create, edit and start. If opened for an anime, asks which playlist to add it
 * to.
 */
export function PlaylistsModal() {
    const { isModalOpen, setModalOpen, selectedMedia, setSelectedMedia, setEpisodeToAdd } = usePlaylistEditorManager()
    const { enableBlurringEffects } = useThemeSettings()
    const { collection, isLoaded } = usePlaylistCollection()
    // `PlaylistsList` unmounts when a playlist starts. If this hook were called there, a message that is still queued
    // would be dropped.
    const { startPlaylist } = usePlaylistManager()
    const isAdding = selectedMedia !== null

    const close = useLatestCallback(() => {
        setModalOpen(false)
        setSelectedMedia(null)
        setEpisodeToAdd(null)
    })
    const isRefused = isAdding && isLoaded && !findEntry(collection, selectedMedia)
    useEffect(() => {
        if (!isRefused) return
        toast.warning("This anime is not in your library or currently watching collection.")
        close()
    }, [isRefused, close])

    const start = (playlist: Playlist) => {
        startPlaylist(playlist)
        close()
    }
    return (
        <Drawer
            ref={keepFocusInList}
            open={isModalOpen}
            onOpenChange={(isOpen) => (isOpen ? setModalOpen(true) : close())}
            side="bottom"
            size="lg"
            title="Playlists"
            headerClass="-mt-2 px-0 text-left"
            titleClass="text-2xl leading-8"
            contentClass={enableBlurringEffects ? "bg-gray-950/90 backdrop-blur-sm" : undefined}
            overlayClass={enableBlurringEffects ? "bg-gray-950/70 backdrop-blur-sm" : undefined}
        >
            <NewPlaylistModal
                collection={collection}
                trigger={
                    <Button
                        intent="white"
                        size="sm"
                        rounded
                        leftIcon={isAdding ? <ListPlus /> : <Plus />}
                        className={cn("absolute top-4 right-16", isAdding && "animate-notice")}
                    >
                        {isAdding ? "Add to new Playlist" : "Create a Playlist"}
                    </Button>
                }
            />
            <PlaylistsList collection={collection} onStart={start} />
        </Drawer>
    )
}
