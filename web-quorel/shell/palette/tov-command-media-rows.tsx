/*
 * Draws anime or manga as a virtual list that renders only the rows near the viewport. The caller
 * supplies the media and the action; the rows can only be disabled all together.
 */
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { TovCommandMediaItem } from "@/entry/palette/tov-command-media-item"
import { CommandVirtualItems } from "@/ui/overlays/command-virtual-items"

/** Height of a cover and the row's padding, in pixels. */
const ROW_HEIGHT = 64

interface TovCommandMediaRowsProps<Media> {
    media: readonly Media[]
    type: EntryType
    disabled?: boolean
    onSelect: (media: Media) => void
}

export function TovCommandMediaRows<Media extends AnimeMedia | MangaMedia>({
    media,
    type,
    disabled,
    onSelect,
}: TovCommandMediaRowsProps<Media>) {
    return (
        <CommandVirtualItems
            rows={media}
            getValue={getMediaValue}
            usualHeight={ROW_HEIGHT}
            isDisabled={() => !!disabled}
            onSelect={onSelect}
        >
            {(each) => <TovCommandMediaItem media={each} type={type} />}
        </CommandVirtualItems>
    )
}

/**
 * Returns, for example, "media-2". It depends on the id alone, so a row keeps its value when a new
 * response brings new objects.
 */
function getMediaValue({ id }: AnimeMedia): string {
    return `media-${id}`
}
