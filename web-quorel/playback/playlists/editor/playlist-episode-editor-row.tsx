import { X } from "lucide-react"
import { memo } from "react"
import type { PlaylistEpisode } from "@/core/records/playlist"
import { Button, IconButton } from "@/ui/feedback/button"
import { SortableHandle } from "@/ui/form/sortable-list"
import { languageOf } from "@/ui/media/media-text"
import { PlaylistEpisodePicture } from "../playlist-episode-picture"
import { describeEpisodeNumber, type PlaylistStream, STREAM_NAMES } from "../playlist-episode-texts"
import { isStreamed } from "./playlist-selection"

interface PlaylistEpisodeEditorRowProps {
    episode: PlaylistEpisode
    streams: PlaylistStream[]
    onChange: (episode: PlaylistEpisode) => void
    onRemove: (episode: PlaylistEpisode) => void
}

export const PlaylistEpisodeEditorRow = memo(function PlaylistEpisodeEditorRow({
    episode,
    streams,
    onChange,
    onRemove,
}: PlaylistEpisodeEditorRowProps) {
    const anime = episode.episode?.baseAnime
    const title = anime?.title?.userPreferred
    const number = describeEpisodeNumber(episode, anime)
    return (
        <div className="relative flex select-none items-center gap-2 p-2 pl-1 sm:gap-3">
            <SortableHandle label={`Move ${title}, ${number}`} />
            <PlaylistEpisodePicture
                episode={episode}
                className="size-24"
                imageClass={episode.isCompleted ? "opacity-20" : undefined}
            />
            <div className="min-w-0 grow space-y-0.5">
                <p lang={languageOf(title)} className="mr-8 line-clamp-2 font-semibold text-[0.9375rem] leading-5">
                    {title}
                </p>
                <p className="text-muted-highlight text-sm tabular-nums">
                    {number}
                    {episode.isCompleted && " (Watched)"}
                </p>
                {isStreamed(episode) ? (
                    <div className="flex flex-wrap gap-1.5 pt-1">
                        {streams.map((stream) => (
                            <StreamChip
                                key={stream}
                                name={STREAM_NAMES[stream]}
                                isChosen={episode.watchType === stream}
                                onChange={(isChosen) => onChange({ ...episode, watchType: isChosen ? stream : "" })}
                            />
                        ))}
                    </div>
                ) : (
                    <p className="truncate text-muted text-xs">{episode.episode?.localFile?.name}</p>
                )}
            </div>
            <IconButton
                aria-label={`Remove ${title}, ${number}`}
                intent="gray-basic"
                size="sm"
                icon={<X />}
                className="absolute top-1.5 right-1.5"
                onClick={() => onRemove(episode)}
            />
        </div>
    )
})

interface StreamChipProps {
    name: string
    isChosen: boolean
    onChange: (isChosen: boolean) => void
}

function StreamChip({ name, isChosen, onChange }: StreamChipProps) {
    return (
        <Button
            size="xs"
            rounded
            intent={isChosen ? "primary-subtle" : "gray-subtle"}
            aria-pressed={isChosen}
            onClick={() => onChange(!isChosen)}
        >
            {name}
        </Button>
    )
}
