import { useAtom } from "jotai"
import type { AnimeMedia } from "@/core/records/anime-media"
import { Button } from "@/ui/feedback/button"
import { Combobox, type ComboboxProps } from "@/ui/fields/combobox"
import { autoDownloaderMediaFilterAtom, getNextMediaFilter, MEDIA_FILTER_LABELS } from "./media-filter"
import { getMediaOptions } from "./media-options"

interface AutoDownloaderMediaSelectorProps extends Pick<ComboboxProps, "ref" | "error"> {
    /** The anime to offer. Pass the same array until its content changes, because its sorted options are cached. */
    mediaList: AnimeMedia[]
    value?: number
    /** The selected anime. Added to the options if `mediaList` doesn't contain it. */
    chosen?: AnimeMedia
    /** Receives an array with the selected anime's ID as a string, or an empty array. */
    onValueChange: (chosen: string[]) => void
    /** "edit" disables the field, because the anime of an existing rule can't be changed. */
    type: "create" | "edit"
    /** If set, the user can't select another anime. */
    mediaId?: number
}

export function AutoDownloaderMediaSelector({
    mediaList,
    value,
    chosen,
    onValueChange,
    type,
    mediaId,
    ...field
}: AutoDownloaderMediaSelectorProps) {
    const [filter, setFilter] = useAtom(autoDownloaderMediaFilterAtom)
    return (
        <div className="relative">
            <Combobox
                {...field}
                name="mediaId"
                label="Anime"
                optionHeight={52}
                options={getMediaOptions(mediaList, chosen)}
                value={value ? [String(value)] : []}
                onValueChange={onValueChange}
                disabled={type === "edit" || !!mediaId}
                emptyMessage="No media found"
            />
            {type !== "edit" && (
                <Button
                    intent="gray-link"
                    size="xs"
                    className="absolute top-0 right-0 -mt-0.5"
                    data-action="filter"
                    onClick={() => setFilter(getNextMediaFilter)}
                >
                    {MEDIA_FILTER_LABELS.get(filter)}
                </Button>
            )}
        </div>
    )
}
