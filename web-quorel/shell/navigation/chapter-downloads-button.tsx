/*
 * Button that opens the chapter downloads dialog by setting a shared Jotai atom, and renders
 * nothing outside the manga pages.
 */
import { useSetAtom } from "jotai"
import { FolderDown } from "lucide-react"
import { usePathname } from "@/core/navigation/router"
import { chapterDownloadsModalOpenAtom } from "@/manga/downloads/chapter-downloads-modal-state"
import { Button } from "@/ui/feedback/button"

export function ChapterDownloadsButton() {
    const isOnMangaPage = usePathname().startsWith("/manga")
    const open = useSetAtom(chapterDownloadsModalOpenAtom)
    // Returns after the hooks, because React needs the same hook calls on each render.
    if (!isOnMangaPage) return null
    return (
        <Button intent="gray-subtle" size="sm" rounded leftIcon={<FolderDown />} onClick={() => open(true)}>
            Downloads
        </Button>
    )
}
