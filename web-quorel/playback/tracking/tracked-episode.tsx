import type { ProgressTrackingState } from "@/core/records/progress-tracking"
import { languageOf, withApostrophes } from "@/ui/media/media-text"
import { TovImage } from "@/ui/media/tov-image"

/** Shows the episode that plays in another application. */
export function TrackedEpisode({ state }: { state: ProgressTrackingState }) {
    const { mediaCoverImage, mediaTitle, episodeNumber, mediaTotalEpisodes } = state
    return (
        <div className="flex flex-col items-center gap-3 text-center">
            {mediaCoverImage && (
                <div className="picture-edge relative size-20 overflow-hidden rounded-full bg-subtle">
                    <TovImage src={mediaCoverImage} alt="" fill className="object-cover object-center" />
                </div>
            )}
            <div className="space-y-1">
                <h3 lang={languageOf(mediaTitle)} className="line-clamp-2 text-balance font-semibold text-lg">
                    {withApostrophes(mediaTitle)}
                </h3>
                <p className="text-muted-highlight tabular-nums">
                    Episode {episodeNumber} <span className="text-muted">/ {mediaTotalEpisodes || "-"}</span>
                </p>
            </div>
        </div>
    )
}
