import type { AnimeMedia } from "@/core/records/anime-media"
import { capitalizeWord } from "@/entry/media/media-labels"
import type { SelectOption } from "@/ui/fields/select-option"
import { languageOf } from "@/ui/media/media-text"
import { RuleMediaCover } from "./rule-media-cover"

type MediaOption = SelectOption & { textValue: string }

/** Caches the sorted options, because all rows of the batch form offer the same list, which can be long. */
const optionsByList = new WeakMap<AnimeMedia[], MediaOption[]>()

/** Returns the options sorted by title. If the list doesn't contain the selected anime, adds it as the first option. */
export function getMediaOptions(mediaList: AnimeMedia[], chosen: AnimeMedia | undefined): MediaOption[] {
    const options = optionsByList.get(mediaList) ?? sortMediaOptions(mediaList)
    optionsByList.set(mediaList, options)
    return chosen && !mediaList.includes(chosen) ? [toOption(chosen), ...options] : options
}

function sortMediaOptions(mediaList: AnimeMedia[]): MediaOption[] {
    // Remove duplicates, because an anime can be in several of the user's lists.
    const anime = new Map(mediaList.map((media) => [media.id, media]))
    const { compare } = new Intl.Collator()
    return Array.from(anime.values(), toOption).sort((one, other) => compare(one.textValue, other.textValue))
}

function toOption(media: AnimeMedia): MediaOption {
    return {
        value: String(media.id),
        textValue: media.title?.userPreferred || "N/A",
        label: <MediaLabel media={media} />,
    }
}

function MediaLabel({ media }: { media: AnimeMedia }) {
    const title = media.title?.userPreferred || "N/A"
    return (
        <span className="flex min-w-0 items-center gap-3 py-0.5">
            <RuleMediaCover media={media} className="size-8" />
            <span className="min-w-0 text-left">
                <span lang={languageOf(title)} className="block truncate text-sm leading-5">
                    {title}
                </span>
                <span className="block text-muted text-xs">{capitalizeWord(media.status?.replaceAll("_", " "))}</span>
            </span>
        </span>
    )
}
