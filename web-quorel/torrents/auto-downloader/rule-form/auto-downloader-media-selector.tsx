import { useAtom } from "jotai"
import type { AnimeMedia } from "@/core/records/anime-media"
import { Button } from "@/ui/feedback/button"
import { Combobox, type ComboboxProps } from "@/ui/fields/combobox"
import { autoDownloaderMediaFilterAtom, getNextMediaFilter, MEDIA_FILTER_LABELS } from "./media-filter"
import { getMediaOptions } from "./media-options"

interface AutoDownloaderMediaSelectorProps extends Pick<ComboboxProps, "ref" | "error"> {
    /** The same list at every drawing, unless it has changed. */
    mediaList: AnimeMedia[]
    value?: number
    /** The same, should the list lack it. */
    chosen?: AnimeMedia
    /** Gets the id of the chosen anime as text, or nothing. */
    onValueChange: (chosen: string[]) => void
    /** An existing rule keeps its anime. */
    type: "create" | "edit"
    /** The only anime there is to choose. */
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
                    onClick={() => setFilter(getNextMediaFilter)}
                >
                    {MEDIA_FILTER_LABELS.get(filter)}
                </Button>
            )}
        </div>
    )
}
