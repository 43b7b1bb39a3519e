/*
 * Renders one episode of the running playlist as a list item with its picture, title, number and
 * the stream or file that it plays. The parent decides which row is current; that row is
 * highlighted and sticky, while the others are dimmed. The picture of a completed episode is faded
 * further.
 */
import type { PlaylistEpisode } from "@/core/records/playlist"
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { PlaylistEpisodePicture } from "../playlist-episode-picture"
import { describeEpisodeNumber, describeWatchType } from "../playlist-episode-texts"

export function PlaylistManagerEpisodeRow({ episode, isCurrent }: { episode: PlaylistEpisode; isCurrent: boolean }) {
    // Each step may be missing. Without an anime, the title stays empty and the number reads like
    // "Episode 3", as only the format `MOVIE` gives "Movie".
    const anime = episode.episode?.baseAnime
    const title = anime?.title?.userPreferred
    return (
        <li
            aria-current={isCurrent}
            className={cn(
                "flex items-center gap-3 rounded-xl border border-transparent p-2 transition-opacity",
                // The current episode stays in view while the list scrolls beneath it.
                isCurrent ? "sticky inset-y-2 z-1 border-border-strong bg-gray-700" : "opacity-50 hover:opacity-70",
            )}
        >
            <PlaylistEpisodePicture
                episode={episode}
                className="h-14 w-28"
                imageClass={episode.isCompleted ? "opacity-10" : undefined}
            />
            <div className="min-w-0">
                <p lang={languageOf(title)} className="truncate font-semibold text-sm">
                    {title}
                </p>
                <p className="text-sm tabular-nums">{describeEpisodeNumber(episode, anime)}</p>
                <p className="truncate text-muted text-xs">{describeWatchType(episode)}</p>
            </div>
        </li>
    )
}
