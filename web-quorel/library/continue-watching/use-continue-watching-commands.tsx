import { useEffect } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { isMediaTitleMatch } from "@/core/state/media-title-match"
import { useThemeSettings } from "@/core/state/theme-settings"
import { useTovCommandInjectables } from "@/core/state/tov-command-injectables"
import { getMediaBannerImage, hidesNextEpisodeSpoilers, useEpisodeSpoilerState } from "@/entry/episodes/spoiler-hiding"
import { usePlayNextEpisode } from "@/playback/start/use-play-next-episode"
import { TovImage } from "@/ui/media/tov-image"
import { isMovie } from "../collection/media-counts"

const GROUP = "continue-watching"

/** Adds the carousel's episodes to the command palette. */
export function useContinueWatchingCommands(episodes: AnimeEntryEpisode[]): void {
    const { inject, remove } = useTovCommandInjectables()
    const playNextEpisode = usePlayNextEpisode()

    useEffect(() => {
        inject<AnimeEntryEpisode>(GROUP, {
            priority: 100,
            items: episodes.map((episode) => ({
                id: `${getEpisodeName(episode)}-${episode.episodeNumber ?? 1}`,
                value: [episode.baseAnime?.title?.userPreferred, getEpisodeText(episode)].filter(Boolean).join(" - "),
                number: String(episode.episodeNumber ?? 1),
                heading: "Continue Watching",
                priority: 100,
                data: episode,
                render: () => <EpisodeRow episode={episode} />,
                onSelect: () => playNextEpisode(episode.baseAnime?.id),
            })),
            filter: ({ item, input }) =>
                item.number?.includes(input) || isMediaTitleMatch(item.data?.baseAnime?.title, input),
        })
    }, [episodes, inject, playNextEpisode])

    useEffect(() => () => remove(GROUP), [remove])
}

function getEpisodeName({ localFile, baseAnime }: AnimeEntryEpisode): string {
    return localFile?.path || baseAnime?.title?.userPreferred || ""
}

function getEpisodeText({ baseAnime, episodeNumber }: AnimeEntryEpisode): string {
    return isMovie(baseAnime) ? "Movie" : `Ep ${episodeNumber ?? 1}`
}

function EpisodeRow({ episode }: { episode: AnimeEntryEpisode }) {
    const { baseAnime, episodeMetadata } = episode
    const theme = useThemeSettings()
    const { replaceImage } = useEpisodeSpoilerState(theme, {
        mediaId: baseAnime?.id,
        spoilerMode: "replace",
        spoilerActive: hidesNextEpisodeSpoilers(theme),
    })
    const image = replaceImage ? getMediaBannerImage(baseAnime) : episodeMetadata?.image
    return (
        <div className="flex min-w-0 items-center gap-3">
            <div className="relative h-9 w-16 shrink-0 overflow-hidden rounded-sm">
                <TovImage src={image ?? undefined} fill className="object-cover" />
            </div>
            <p className="truncate">
                {baseAnime?.title?.userPreferred}
                {" - "}
                <span className="text-muted">{getEpisodeText(episode)}</span>
            </p>
        </div>
    )
}
