import { describeAiring, EpisodeInfoDialog } from "./episode-info-dialog"

export interface EpisodeInfoModalProps {
    title?: string | null
    image?: string | null
    episodeTitle?: string | null
    airDate?: string | null
    /** In minutes. */
    length?: number | null
    summary?: string | null
    /** True if the episode could not be identified. */
    isInvalid?: boolean | null
    filename?: string | null
}

/**
 * A button that opens an episode's details. Renders nothing if the episode title, file name and summary are all
 * missing.
 */
export function EpisodeInfoModal({ airDate, length, ...episode }: EpisodeInfoModalProps) {
    if (!episode.episodeTitle && !episode.filename && !episode.summary) return null
    return <EpisodeInfoDialog {...episode} airing={airDate || length ? describeAiring(airDate, length) : undefined} />
}
