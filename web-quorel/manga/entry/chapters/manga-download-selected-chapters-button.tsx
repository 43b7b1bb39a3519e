import { Download } from "lucide-react"
import type { MangaChapter } from "@/core/records/manga"
import { Button } from "@/ui/feedback/button"

interface MangaDownloadSelectedChaptersButtonProps {
    rowSelectedChapters: MangaChapter[]
    onDownloadSelected: (chapters: MangaChapter[]) => void
}

export function MangaDownloadSelectedChaptersButton({
    rowSelectedChapters,
    onDownloadSelected,
}: MangaDownloadSelectedChaptersButtonProps) {
    if (rowSelectedChapters.length === 0) return null
    return (
        <Button
            data-download-selected-chapters-button
            intent="white"
            leftIcon={<Download />}
            className="motion-safe:animate-pulse"
            onClick={() => onDownloadSelected(rowSelectedChapters)}
        >
            Download selected chapters ({rowSelectedChapters.length})
        </Button>
    )
}
