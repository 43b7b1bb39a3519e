import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { describeAiring, EpisodeInfoDialog } from "./episode-info-dialog"

/** A button that opens an episode's details, with a link to AniDB if the episode's AniDB ID is known. */
export function AnimeEpisodeInfoModal({ episode }: { episode: AnimeEntryEpisode }) {
    const { displayTitle, episodeTitle, isInvalid, localFile, fileMetadata } = episode
    const { anidbId, image, airDate, length, summary, overview } = episode.episodeMetadata ?? {}
    return (
        <EpisodeInfoDialog
            title={displayTitle}
            image={image}
            episodeTitle={episodeTitle}
            airing={describeAiring(airDate, length)}
            summary={withoutSource(summary || overview)}
            isInvalid={isInvalid}
            filename={localFile?.parsedInfo?.original}
        >
            {!!anidbId && (
                <p className="flex flex-wrap gap-x-4 text-muted text-sm">
                    {fileMetadata?.aniDBEpisode && <span>AniDB Episode: {fileMetadata.aniDBEpisode}</span>}
                    <a
                        href={`https://anidb.net/episode/${anidbId}#layout-footer`}
                        target="_blank"
                        rel="noopener noreferrer"
                        className="rounded-sm text-foreground underline-offset-4 focus-ring hover:underline"
                    >
                        Open on AniDB
                    </a>
                </p>
            )}
        </EpisodeInfoDialog>
    )
}

/** Removes notes that start with "Source:" from a summary. */
function withoutSource(summary: string | null | undefined): string | undefined {
    return summary?.replace(/source:.*/gi, "").trim()
}
