import { Check } from "lucide-react"
import type { TorrentFilePreview } from "@/core/records/torrent"
import { languageOf } from "@/ui/media/media-text"

interface FileTreeFileTextsProps {
    file: TorrentFilePreview
    showsLikelyMatch?: boolean
}

export function FileTreeFileTexts({
    file: { displayTitle, displayPath, isLikely },
    showsLikelyMatch = false,
}: FileTreeFileTextsProps) {
    return (
        <>
            <span
                lang={languageOf(displayTitle)}
                title={displayTitle ?? undefined}
                className="block truncate font-semibold no-hover:whitespace-normal"
            >
                {displayTitle}
            </span>
            {showsLikelyMatch && isLikely && (
                <span className="flex items-center gap-1 text-green-300 text-xs">
                    <Check aria-hidden="true" className="size-3.5" /> Likely match
                </span>
            )}
            <span className="line-clamp-2 text-muted text-xs">{displayPath}</span>
        </>
    )
}
