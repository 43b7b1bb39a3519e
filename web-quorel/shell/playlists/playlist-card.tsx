import { ListPlus, Pencil, Play } from "lucide-react"
import { useIsPlaylistBeingSaved } from "@/core/api/playlist"
import type { Playlist } from "@/core/records/playlist"
import { EpisodeItemBottomGradient } from "@/entry/episodes/episode-item-bottom-gradient"
import { usePlaylistEditorManager } from "@/playback/playlists/use-playlist-editor-manager"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"

interface PlaylistCardProps {
    playlist: Playlist
    onStart: () => void
    onEdit: () => void
}

export function PlaylistCard({ playlist, onStart, onEdit }: PlaylistCardProps) {
    const isAdding = usePlaylistEditorManager().selectedMedia !== null
    const { name, episodes } = playlist
    const { coverImage, bannerImage } = episodes?.[0]?.episode?.baseAnime ?? {}
    const count = episodes?.length ?? 0
    return (
        <div className="group picture-edge relative aspect-7/6 overflow-hidden rounded-xl bg-subtle">
            {(coverImage?.large || bannerImage) && (
                <TovImage
                    src={coverImage?.extraLarge || bannerImage || ""}
                    alt=""
                    fill
                    placeholder={shimmerPlaceholder(700, 475)}
                    className="object-cover object-center"
                />
            )}
            <div className="absolute inset-0 bg-black/30 transition-colors group-hover:bg-black/50" />
            <EpisodeItemBottomGradient isSingleContainer />
            {!isAdding && (
                <button
                    type="button"
                    aria-label={`Start ${name}`}
                    onClick={onStart}
                    className="absolute inset-0 z-2 flex cursor-pointer items-center justify-center rounded-xl inset-focus-ring"
                >
                    <Play
                        aria-hidden="true"
                        className="size-12 fill-white text-white opacity-80 transition group-hover:opacity-100 motion-safe:group-hover:scale-105"
                    />
                </button>
            )}
            <div className="pointer-events-none absolute inset-x-0 bottom-0 z-2 p-4">
                <p lang={languageOf(name)} className="truncate font-semibold text-lg text-white">
                    {name}
                </p>
                <p className="text-gray-100 text-sm tabular-nums">
                    {count} episode{count > 1 && "s"}
                </p>
            </div>
            <Button
                size="sm"
                rounded
                intent={isAdding ? "white" : "white-subtle"}
                leftIcon={isAdding ? <ListPlus /> : <Pencil />}
                className={cn("absolute top-3 right-3 z-3", isAdding ? "animate-notice" : "on-picture")}
                loading={useIsPlaylistBeingSaved(playlist.dbId)}
                onClick={onEdit}
            >
                {isAdding ? "Add to Playlist" : "Edit"}
            </Button>
        </div>
    )
}
