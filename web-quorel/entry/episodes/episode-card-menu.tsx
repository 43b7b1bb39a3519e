import { ListPlus, ScanEye, SquareArrowOutUpRight } from "lucide-react"
import type { ReactNode } from "react"
import { getEntryType } from "@/core/navigation/entry-address"
import { usePathname, useRouter } from "@/core/navigation/router"
import { useEntryAddress } from "@/core/navigation/use-entry-address"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import { CardMenu } from "@/entry/cards/card-menu"
import type { CardMenuPoint } from "@/entry/cards/use-card-menu"
import type { EpisodeCardAnime } from "@/entry/episodes/episode-card"
import { useMediaPreviewModal } from "@/entry/preview/media-preview-modal-state"
import { PluginEpisodeCardContextMenuItems } from "@/extensions/places"
import { usePlaylistEditorManager } from "@/playback/playlists/use-playlist-editor-manager"
import { languageOf } from "@/ui/media/media-text"
import { ContextMenuGroup, ContextMenuItem, ContextMenuLabel } from "@/ui/overlays/context-menu"

interface MenuItemsProps {
    anime: EpisodeCardAnime
    episode: AnimeEntryEpisode | null | undefined
    contextType: string | undefined
    additionalItems: ReactNode
}

export function EpisodeCardMenu({ point, ...items }: MenuItemsProps & { point: CardMenuPoint }) {
    return (
        <CardMenu point={point}>
            <MenuItems {...items} />
        </CardMenu>
    )
}

function MenuItems({ anime, episode, contextType, additionalItems }: MenuItemsProps) {
    const router = useRouter()
    const isOnEntryPage = getEntryType(usePathname() ?? "") === "anime"
    const isOffline = useServerStatus()?.isOffline === true
    const getAddress = useEntryAddress()
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const { selectEpisodeToAddAndOpenEditor } = usePlaylistEditorManager()

    const mediaId = anime.id
    const playlistEpisode = episode?.aniDBEpisode
    return (
        <ContextMenuGroup>
            <ContextMenuLabel lang={languageOf(anime.title)} className="line-clamp-2">
                {anime.title}
            </ContextMenuLabel>
            {!isOnEntryPage && !isOffline && (
                <ContextMenuItem onSelect={() => setPreviewModalMediaId(mediaId || 0, "anime")}>
                    <ScanEye aria-hidden="true" /> Preview
                </ContextMenuItem>
            )}
            {!isOnEntryPage && (
                <ContextMenuItem onSelect={() => router.push(getAddress("anime", mediaId))}>
                    <SquareArrowOutUpRight aria-hidden="true" /> Open page
                </ContextMenuItem>
            )}
            {!isOffline && playlistEpisode && mediaId && (
                <ContextMenuItem onSelect={() => selectEpisodeToAddAndOpenEditor(mediaId, playlistEpisode)}>
                    <ListPlus aria-hidden="true" /> Add to Playlist
                </ContextMenuItem>
            )}
            {additionalItems}
            <PluginEpisodeCardContextMenuItems episode={episode} type={contextType} />
        </ContextMenuGroup>
    )
}
