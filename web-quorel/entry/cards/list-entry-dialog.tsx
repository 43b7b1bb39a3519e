import { useAtom } from "jotai"
import { useEffect, useState } from "react"
import { useCurrentPage } from "@/core/navigation/use-current-page"
import { type ListEntryDialogSubject, listEntryDialogAtom } from "@/entry/media/list-entry-dialog-state"
import { BannerBackdrop, ListEntryEditor } from "@/entry/media/list-entry-editor"
import { languageOf } from "@/ui/media/media-text"
import { Modal } from "@/ui/overlays/modal"

/** Edits the list entry of whichever card asked for it, also when that card has gone elsewhere. */
export function ListEntryDialog() {
    const [subject, setSubject] = useAtom(listEntryDialogAtom)
    const close = (closed = subject) => setSubject((current) => (current === closed ? undefined : current))
    const hasLeftPage = useCurrentPage() !== subject?.page
    useEffect(() => {
        if (hasLeftPage) setSubject(undefined)
    }, [hasLeftPage, setSubject])

    // It still shows while it fades away.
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

/** The popup that the dialog was opened from has closed, and the card may stand in another list now. */
function focusCard(event: Event, { media, opener }: ListEntryDialogSubject) {
    const card = opener.isConnected ? opener : document
    const link = card.querySelector<HTMLElement>(`[data-media-id="${media.id}"] [data-media-entry-card-body-link]`)
    if (!link) return
    event.preventDefault()
    link.focus({ preventScroll: true })
}
