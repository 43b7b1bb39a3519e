import { useSetAtom } from "jotai"
import { Pencil, Plus } from "lucide-react"
import { useState } from "react"
import { type ListEntryChange, useEditAnilistListEntry, useIsListEntryChanging } from "@/core/api/list-entry"
import { useCurrentPage } from "@/core/navigation/use-current-page"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { useCurrentUser } from "@/core/state/server-status"
import { listEntryDialogAtom } from "@/entry/media/list-entry-dialog-state"
import { BannerBackdrop, ListEntryEditor } from "@/entry/media/list-entry-editor"
import { IconButton, type IconButtonProps } from "@/ui/feedback/button"
import { languageOf } from "@/ui/media/media-text"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { PopoverOrModal } from "@/ui/overlays/popover-or-modal"

export interface AnilistMediaEntryModalProps {
    media: AnimeMedia | MangaMedia
    /** Null if the media isn't on the user's lists. Undefined if that is unknown, in which case nothing is rendered. */
    listData?: EntryListData | null
    type?: EntryType
    hideButton?: boolean
    /**
     * If true, the list entry is edited in the shared `ListEntryDialog`, which stays open if this button is unmounted.
     */
    forceModal?: boolean
}

/** A button that adds an anime or manga to the user's lists, or edits its list entry. */
export function AnilistMediaEntryModal({
    media,
    listData,
    type = "anime",
    hideButton = false,
    forceModal = false,
}: AnilistMediaEntryModalProps) {
    const user = useCurrentUser()
    if (!user || hideButton || listData === undefined) return null
    if (listData === null) {
        return <AddToListButton key={media.id} media={media} type={type} {...(!forceModal && BESIDE_BADGES)} />
    }
    const Editor = forceModal ? DialogButton : EditorAtButton
    return <Editor media={media} type={type} listData={listData} />
}

/** Style of a button next to the badges in a header. */
const BESIDE_BADGES = { rounded: true, className: "size-7 text-base" }

type AddToListButtonProps = Omit<IconButtonProps, "type"> & Omit<EditorProps, "listData">

/** Adds an anime or manga to the user's "Planning" list, unless it is already on a list. */
const planUnlessListed: ListEntryChange = (current) =>
    current ? undefined : { status: "PLANNING", score: 0, progress: 0 }

function AddToListButton({ media, type, ...rest }: AddToListButtonProps) {
    const mediaId = media.id ?? 0
    const { mutate, isSuccess } = useEditAnilistListEntry(mediaId, type)
    const isChanging = useIsListEntryChanging(mediaId)
    // The media is on a list now. The edit button replaces this one once the new list entry has loaded.
    if (isSuccess) return null
    return (
        <NamedIconButton
            label="Add to list"
            {...rest}
            intent="gray-subtle"
            size="sm"
            icon={<Plus />}
            loading={isChanging}
            onClick={() => mutate(planUnlessListed)}
        />
    )
}

interface EditorProps {
    media: AnimeMedia | MangaMedia
    type: EntryType
    listData: EntryListData
}

function DialogButton(subject: EditorProps) {
    const openDialog = useSetAtom(listEntryDialogAtom)
    const page = useCurrentPage()
    return (
        <EditButton
            media={subject.media}
            aria-haspopup="dialog"
            onClick={({ currentTarget }) => {
                const opener = currentTarget.closest("[data-media-id]") ?? currentTarget
                openDialog({ ...subject, opener, page })
            }}
        />
    )
}

function EditorAtButton(subject: EditorProps) {
    const { media } = subject
    const [isOpen, setIsOpen] = useState(false)
    const title = media.title?.userPreferred
    return (
        <PopoverOrModal
            open={isOpen}
            onOpenChange={setIsOpen}
            title={title && <span lang={languageOf(title)}>{title}</span>}
            popoverClass="w-lg space-y-4"
            trigger={<EditButton media={media} {...BESIDE_BADGES} />}
        >
            {(panel) => (
                <>
                    {panel === "popover" ? (
                        <p lang={languageOf(title)} className="truncate text-center font-semibold">
                            {title}
                        </p>
                    ) : (
                        <BannerBackdrop image={media.bannerImage} />
                    )}
                    <ListEntryEditor {...subject} onDeleted={() => setIsOpen(false)} />
                </>
            )}
        </PopoverOrModal>
    )
}

function EditButton({ media, ...rest }: Pick<EditorProps, "media"> & IconButtonProps) {
    return (
        <IconButton
            {...rest}
            aria-label="Edit list entry"
            intent="white-subtle"
            size="sm"
            icon={<Pencil />}
            loading={useIsListEntryChanging(media.id)}
        />
    )
}
