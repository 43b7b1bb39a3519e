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

/** A button for an episode's details. Renders nothing if there is no episode title, file name or summary. */
export function EpisodeInfoModal({ airDate, length, ...episode }: EpisodeInfoModalProps) {
    if (!episode.episodeTitle && !episode.filename && !episode.summary) return null
    return <EpisodeInfoDialog {...episode} airing={airDate || length ? describeAiring(airDate, length) : undefined} />
}
