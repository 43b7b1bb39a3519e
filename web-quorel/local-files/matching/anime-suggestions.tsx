import { ExternalLink } from "lucide-react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { getAnilistPage } from "@/entry/media/media-web-pages"
import { BUTTON_STYLES } from "@/ui/feedback/button"
import { RadioCards } from "@/ui/form/radio-cards"
import { cn } from "@/ui/foundation/class-names"
import { TovImage } from "@/ui/media/tov-image"

export interface AnimeSuggestionsProps {
    anime: AnimeMedia[]
    chosenId: number
    onChoose: (mediaId: number) => void
}

export function AnimeSuggestions({ anime, chosenId, onChoose }: AnimeSuggestionsProps) {
    return (
        <RadioCards
            label="Select Anime"
            value={String(chosenId)}
            onValueChange={(value) => {
                if (Number(value)) onChoose(Number(value))
            }}
            options={anime.map((media) => ({ value: String(media.id), label: <Suggestion media={media} /> }))}
            radioGroupStackClass="grid grid-cols-1 md:grid-cols-2"
            itemContainerClass="items-stretch justify-start p-3 data-[state=checked]:border-brand md:w-full"
            itemLabelClass="flex w-full min-w-0 gap-3 pr-6 text-left"
            itemIndicatorClass=""
        />
    )
}

function Suggestion({ media }: { media: AnimeMedia }) {
    const { id, title, coverImage, format, startDate, status } = media
    return (
        <>
            {coverImage?.medium && (
                <div className="picture-edge relative h-28 w-21 shrink-0 overflow-hidden rounded-lg">
                    <TovImage src={coverImage.medium} alt="" fill className="object-cover" />
                </div>
            )}
            <div className="min-w-0 space-y-0.5 text-muted-highlight text-xs">
                <p className="line-clamp-2 font-semibold text-[0.9375rem] text-foreground leading-5">
                    {title?.userPreferred || title?.english || title?.romaji || "N/A"}
                </p>
                <p>Type: {format}</p>
                <p>Aired: {startDate?.year || "-"}</p>
                <p>Status: {status}</p>
                <a
                    href={getAnilistPage("anime", id)}
                    target="_blank"
                    rel="noreferrer"
                    className={cn(BUTTON_STYLES.root({ intent: "primary-link", size: "xs" }), "px-0")}
                >
                    Open on AniList
                    <ExternalLink aria-hidden="true" className="ml-1 size-3" />
                </a>
            </div>
        </>
    )
}
