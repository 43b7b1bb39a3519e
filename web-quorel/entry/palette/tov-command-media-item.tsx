import type { KeyboardEvent } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { useServerStatus } from "@/core/state/server-status"
import { useMediaPreviewModal } from "@/entry/preview/media-preview-modal-state"
import { Button } from "@/ui/feedback/button"
import { languageOf } from "@/ui/media/media-text"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"

const COVER_PLACEHOLDER = shimmerPlaceholder(700, 475)

interface TovCommandMediaItemProps {
    media: AnimeMedia | MangaMedia
    type: EntryType
}

/** Content of the command palette's row for an anime or manga. */
export function TovCommandMediaItem({ media, type }: TovCommandMediaItemProps) {
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const isOffline = useServerStatus()?.isOffline === true
    const { id } = media
    const title = media.title?.userPreferred ?? ""
    return (
        <div className="flex w-full min-w-0 items-center gap-3">
            <div className="picture-edge relative size-12 shrink-0 overflow-hidden rounded-lg bg-subtle">
                <TovImage
                    src={media.coverImage?.medium ?? ""}
                    alt="episode image"
                    fill
                    placeholder={COVER_PLACEHOLDER}
                    className="object-cover object-center"
                />
            </div>
            <p lang={languageOf(title)} className="min-w-0 truncate">
                {title}
            </p>
            <div className="flex-1" />
            {id != null && !isOffline && (
                <Button
                    size="sm"
                    intent="gray-basic"
                    className="shrink-0"
                    onKeyDown={keepKeyFromMenu}
                    onClick={(event) => {
                        event.stopPropagation()
                        setPreviewModalMediaId(id, type)
                    }}
                >
                    Preview
                </Button>
            )}
        </div>
    )
}

/** Stops Enter on the button from reaching the command palette, which would select the highlighted row. */
function keepKeyFromMenu(event: KeyboardEvent): void {
    if (event.key === "Enter") event.stopPropagation()
}
