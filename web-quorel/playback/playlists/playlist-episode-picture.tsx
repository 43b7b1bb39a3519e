/*
 * Draws an episode's image, cropped to fill a rounded frame. The frame and the image take separate
 * classes, so a caller can fade the image without fading the frame.
 */
import type { PlaylistEpisode } from "@/core/records/playlist"
import { cn } from "@/ui/foundation/class-names"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"

interface PlaylistEpisodePictureProps {
    episode: PlaylistEpisode
    /**
     * Must give the frame its size, because the image only fills the frame.
     */
    className: string
    imageClass?: string
}

export function PlaylistEpisodePicture({ episode, className, imageClass }: PlaylistEpisodePictureProps) {
    return (
        <div className={cn("picture-edge relative shrink-0 overflow-hidden rounded-lg bg-subtle", className)}>
            <TovImage
                src={episode.episode?.episodeMetadata?.image ?? ""}
                alt=""
                fill
                placeholder={shimmerPlaceholder(700, 475)}
                className={cn("object-cover object-center", imageClass)}
            />
        </div>
    )
}
