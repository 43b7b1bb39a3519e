import { describeAiring, EpisodeInfoDialog } from "./episode-info-dialog"

export interface EpisodeInfoModalProps {
    title?: string | null
    image?: string | null
    episodeTitle?: string | null
    airDate?: string | null
    /** Minutes. */
    length?: number | null
    summary?: string | null
    /** The episode could not be identified. */
    isInvalid?: boolean | null
    filename?: string | null
}

/** What a list of episodes tells of one of them. Draws nothing when that is nothing. */
export function EpisodeInfoModal({ airDate, length, ...episode }: EpisodeInfoModalProps) {
    if (!episode.episodeTitle && !episode.filename && !episode.summary) return null
    return <EpisodeInfoDialog {...episode} airing={airDate || length ? describeAiring(airDate, length) : undefined} />
}
