import type { AnimeMedia } from "@/core/records/anime-media"
import { capitalizeWord } from "@/entry/media/media-labels"
import type { SelectOption } from "@/ui/fields/select-option"
import { languageOf } from "@/ui/media/media-text"
import { RuleMediaCover } from "./rule-media-cover"

const optionsByList = new WeakMap<AnimeMedia[], SelectOption[]>()

/** By title. The rows of the form for several rules offer the same thousands of anime: these are sorted once. */
export function getMediaOptions(mediaList: AnimeMedia[]): SelectOption[] {
    const known = optionsByList.get(mediaList)
    if (known) return known
    // An anime may be in several of the user's lists.
    const anime = new Map(mediaList.map((media) => [String(media.id), media]))
    const options = Array.from(anime, ([value, media]) => ({
        value,
        textValue: media.title?.userPreferred || "N/A",
        label: <MediaOption media={media} />,
    })).sort((one, other) => COLLATOR.compare(one.textValue, other.textValue))
    optionsByList.set(mediaList, options)
    return options
}

const COLLATOR = new Intl.Collator()

function MediaOption({ media }: { media: AnimeMedia }) {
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
