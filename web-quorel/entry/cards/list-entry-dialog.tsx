import { useAtom } from "jotai"
import { useEffect, useState } from "react"
import { useCurrentPage } from "@/core/navigation/use-current-page"
import { type ListEntryDialogSubject, listEntryDialogAtom } from "@/entry/media/list-entry-dialog-state"
import { BannerBackdrop, ListEntryEditor } from "@/entry/media/list-entry-editor"
import { languageOf } from "@/ui/media/media-text"
import { Modal } from "@/ui/overlays/modal"

/**
 * The dialog in which the user edits the list entry of a media card. It stays open when the card moves to another list.
 */
export function ListEntryDialog() {
    const [subject, setSubject] = useAtom(listEntryDialogAtom)
    const close = (closed = subject) => setSubject((current) => (current === closed ? undefined : current))
    const hasLeftPage = useCurrentPage() !== subject?.page
    useEffect(() => {
        if (hasLeftPage) setSubject(undefined)
    }, [hasLeftPage, setSubject])

    // Keep the previous subject, so that the content stays visible during the closing animation.
    const [shown, setShown] = useState(subject)
    if (subject && subject !== shown) setShown(subject)
    if (!shown) return null
    const title = shown.media.title?.userPreferred
    return (
        <Modal
            key={shown.media.id}
            open={!!subject}
            onOpenChange={() => close()}
            title={title && <span lang={languageOf(title)}>{title}</span>}
            onCloseAutoFocus={(event) => focusCard(event, shown)}
        >
            <BannerBackdrop image={shown.media.bannerImage} />
            <ListEntryEditor
                media={shown.media}
                type={shown.type}
                listData={shown.listData}
                onDeleted={() => close(shown)}
            />
        </Modal>
    )
}

/**
 * Focuses the card after the dialog closes, because the button that opened the dialog was in the card's popup, which
 * may have closed.
 */
function focusCard(event: Event, { media, opener }: ListEntryDialogSubject) {
    // The card is a new element if it has moved to another list.
    const card = opener.isConnected ? opener : document
    const link = card.querySelector<HTMLElement>(`[data-media-id="${media.id}"] [data-media-entry-card-body-link]`)
    if (!link) return
    event.preventDefault()
    link.focus({ preventScroll: true })
}
