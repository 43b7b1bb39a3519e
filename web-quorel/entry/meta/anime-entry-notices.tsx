import { Info } from "lucide-react"
import type { AnimeEntry } from "@/core/records/anime-entry"

/** Reports which data about the anime the server could not find. */
export function AnimeEntryNotices({ entry, lacksMetadata }: { entry: AnimeEntry; lacksMetadata: boolean }) {
    return (
        <>
            {entry.downloadInfo?.hasInaccurateSchedule && (
                <div data-anime-meta-section-inaccurate-schedule-message className="text-muted text-sm">
                    <p>Could not retrieve accurate scheduling information for this show.</p>
                    <p>Please check the schedule online for more information.</p>
                </div>
            )}
            {lacksMetadata && (
                <p data-anime-meta-section-no-metadata-message className="flex items-center gap-2 text-muted text-sm">
                    <Info aria-hidden="true" className="size-4 shrink-0" />
                    Episode metadata retrieval not available for this entry.
                </p>
            )}
        </>
    )
}
