import { Pencil, Plus } from "lucide-react"
import { type MouseEvent, useState } from "react"
import { useDeleteAnilistListEntry, useEditAnilistListEntry } from "@/core/api/anilist"
import { resolveLocalAssetsUrl } from "@/core/api/asset-urls"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { useCurrentUser } from "@/core/state/server-status"
import type { AnilistMediaEntryFormProps } from "@/entry/media/anilist-media-entry-form"
import { PluginWebviewSlot } from "@/extensions/places"
import { IconButton } from "@/ui/feedback/button"
import { Skeleton } from "@/ui/feedback/skeleton"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { place } from "@/ui/layout/place"
import { languageOf } from "@/ui/media/media-text"
import { TovImage } from "@/ui/media/tov-image"
import { PopoverOrModal } from "@/ui/overlays/popover-or-modal"
import { Tooltip } from "@/ui/overlays/tooltip"

/** The cards of the first page need the button only. */
const AnilistMediaEntryForm = place<AnilistMediaEntryFormProps>(
    () => import("./anilist-media-entry-form").then((module) => module.AnilistMediaEntryForm),
    <Skeleton className="h-56" />,
)

export interface AnilistMediaEntryModalProps {
    media: AnimeMedia | MangaMedia
    /** Absent while the media is not on the user's list. */
    listData?: EntryListData | null
    type?: EntryType
    hideButton?: boolean
    forceModal?: boolean
}

/** Puts a media on the user's AniList list, or opens the editor of its list entry. */
export function AnilistMediaEntryModal({ hideButton = false, ...editor }: AnilistMediaEntryModalProps) {
    const user = useCurrentUser()
    if (!user || hideButton) return null
    return (
        // biome-ignore lint/a11y/noStaticElementInteractions: it only holds back what comes from the editor
        <div className="contents" onContextMenu={keepFromCard}>
            <ListEntryButton {...editor} />
        </div>
    )
}

/** React also tells a card of a right click in the editor that was opened from it; the card would show its own menu. */
function keepFromCard(event: MouseEvent<HTMLElement>): void {
    if (!event.currentTarget.contains(event.target as Node)) event.stopPropagation()
}

function ListEntryButton({
    media,
    listData,
    type = "anime",
    forceModal = false,
}: Omit<AnilistMediaEntryModalProps, "hideButton">) {
    const mediaId = media.id ?? 0
    const [isOpen, setIsOpen] = useState(false)
    // Until the new entry arrives; should it be deleted later, the media can be added again.
    const [isAdded, setAdded] = useStatePer(listData ? undefined : mediaId, false)
    const edit = useEditAnilistListEntry(mediaId, type)
    const deletion = useDeleteAnilistListEntry(mediaId, type, () => setIsOpen(false))
    const isBusy = edit.isPending || deletion.isPending

    if (!listData) {
        if (isAdded) return null
        return (
            <Tooltip
                trigger={
                    <IconButton
                        aria-label="Add to list"
                        intent="gray-subtle"
                        size="sm"
                        icon={<Plus />}
                        loading={isBusy}
                        onClick={() =>
                            edit.mutate(
                                { mediaId, status: "PLANNING", score: 0, progress: 0, type },
                                { onSuccess: () => setAdded(true) },
                            )
                        }
                    />
                }
            >
                Add to list
            </Tooltip>
        )
    }

    const title = media.title?.userPreferred
    return (
        <PopoverOrModal
            open={isOpen}
            onOpenChange={setIsOpen}
            forceModal={forceModal}
            title={title && <span lang={languageOf(title)}>{title}</span>}
            popoverClass="w-lg space-y-4"
            trigger={
                <IconButton
                    aria-label="Edit list entry"
                    intent="white-subtle"
                    size="sm"
                    icon={<Pencil />}
                    loading={isBusy}
                />
            }
        >
            {(panel) => (
                <>
                    {panel === "popover" ? (
                        <p lang={languageOf(title)} className="truncate text-center font-semibold">
                            {title}
                        </p>
                    ) : (
                        media.bannerImage && <BannerBackdrop image={media.bannerImage} />
                    )}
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
            )}
        </PopoverOrModal>
    )
}

/** The media's picture, hardly there, behind the head of the dialog. */
function BannerBackdrop({ image }: { image: string }) {
    return (
        <div className="pointer-events-none absolute inset-x-0 top-0 -z-1 h-40 overflow-hidden rounded-t-[inherit] opacity-5 mask-b-to-100%">
            <TovImage src={resolveLocalAssetsUrl(image)} alt="" fill className="object-cover object-center" />
        </div>
    )
}
