import { useDeleteAnilistListEntry, useEditAnilistListEntry } from "@/core/api/anilist"
import { resolveLocalAssetsUrl } from "@/core/api/asset-urls"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import type { AnilistMediaEntryFormProps } from "@/entry/media/anilist-media-entry-form"
import { PluginWebviewSlot } from "@/extensions/places"
import { Skeleton } from "@/ui/feedback/skeleton"
import { place } from "@/ui/layout/place"
import { TovImage } from "@/ui/media/tov-image"

/** Pages need it only once an editor is opened. */
const AnilistMediaEntryForm = place<AnilistMediaEntryFormProps>(
    () => import("./anilist-media-entry-form").then((module) => module.AnilistMediaEntryForm),
    <Skeleton className="h-56" />,
)

interface ListEntryEditorProps {
    media: AnimeMedia | MangaMedia
    listData: EntryListData
    type: EntryType
    onDeleted: () => void
}

/** What the panels that edit a list entry hold. */
export function ListEntryEditor({ media, listData, type, onDeleted }: ListEntryEditorProps) {
    const mediaId = media.id ?? 0
    const edit = useEditAnilistListEntry(mediaId, type)
    const deletion = useDeleteAnilistListEntry(mediaId, type, onDeleted)
    return (
        <>
            <AnilistMediaEntryForm
                media={media}
                listData={listData}
                type={type}
                onSave={edit.mutateAsync}
                isSaving={edit.isPending}
                onDelete={() => deletion.mutate({ mediaId, type })}
                isDeleting={deletion.isPending}
            />
            <PluginWebviewSlot slot="after-media-entry-form" />
        </>
    )
}

/** The media's picture, hardly there, behind the head of a dialog. */
export function BannerBackdrop({ image }: { image?: string | null }) {
    if (!image) return null
    return (
        <div className="pointer-events-none absolute inset-x-0 top-0 -z-1 h-40 overflow-hidden rounded-t-[inherit] opacity-5 mask-b-to-100%">
            <TovImage src={resolveLocalAssetsUrl(image)} alt="" fill className="object-cover object-center" />
        </div>
    )
}
