import { useAtom } from "jotai"
import { useCurrentPage } from "@/core/navigation/use-current-page"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { Modal } from "@/ui/overlays/modal"
import { ChapterDownloadQueue } from "./chapter-download-queue"
import { chapterDownloadsModalOpenAtom } from "./chapter-downloads-modal-state"
import { DownloadedChapterList } from "./downloaded-chapter-list"

/** Dialog with the server's queue of chapter downloads, and the manga that have downloaded chapters. */
export function ChapterDownloadsModal() {
    const [isOpen, setOpen] = useAtom(chapterDownloadsModalOpenAtom)
    // Close the dialog when another page opens, for example through one of the dialog's links.
    useUpdateEffect(() => setOpen(false), [useCurrentPage()])
    return (
        <Modal open={isOpen} onOpenChange={setOpen} title="Downloaded chapters" contentClass="max-w-5xl">
            <div data-chapter-downloads-modal-content className="flex min-w-0 flex-col gap-8">
                <ChapterDownloadQueue />
                <DownloadedChapterList />
            </div>
        </Modal>
    )
}
