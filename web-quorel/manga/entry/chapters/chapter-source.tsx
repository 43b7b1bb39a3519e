import { Link2 } from "lucide-react"
import type { MangaEntry } from "@/core/records/manga"
import { Button } from "@/ui/feedback/button"
import { Select } from "@/ui/fields/select"
import { MangaManualMatchModal } from "../matching/manga-manual-match-modal"
import { ChapterFilterSelects } from "./chapter-filter-selects"
import { RefreshSourceButton } from "./refresh-source-button"
import type { MangaEntryChapterData } from "./use-manga-entry-chapter-data"
import { useSourceRefresh } from "./use-source-refresh"

interface ChapterSourceProps {
    mediaId: number
    entry: MangaEntry
    source: MangaEntryChapterData
    isMatching: boolean
    onMatchingChange: (isMatching: boolean) => void
}

/** Controls to select, refresh or manually match the source, and to filter its chapters. */
export function ChapterSource({ mediaId, entry, source, isMatching, onMatchingChange }: ChapterSourceProps) {
    const { providerOptions, selectedExtension, selectedProvider, setSelectedProvider } = source
    const refresh = useSourceRefresh(mediaId, source.saveProvider)
    return (
        <div data-chapter-list-header-container className="flex flex-wrap items-center gap-2">
            <Select
                name="Source"
                leftAddon="Source"
                fieldClass="w-full sm:w-fit"
                options={providerOptions}
                value={selectedProvider ?? ""}
                onValueChange={(provider) => setSelectedProvider({ mId: mediaId, provider })}
                disabled={refresh.isRunning}
            />
            <RefreshSourceButton
                refresh={refresh}
                hasSource={!!selectedExtension}
                listStatus={entry.listData?.status}
            />
            <MangaManualMatchModal entry={entry} open={isMatching} onOpenChange={onMatchingChange}>
                <Button intent="gray-basic" leftIcon={<Link2 />} disabled={!selectedExtension}>
                    Manual match
                </Button>
            </MangaManualMatchModal>
            <ChapterFilterSelects mediaId={mediaId} source={source} />
        </div>
    )
}
