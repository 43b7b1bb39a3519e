import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { entryFileDialogAtom } from "@/entry/files/entry-file-dialog-state"
import { entryMetadataModalOpenAtom } from "@/entry/metadata/metadata-modal-state"
import { dialogSlot } from "@/ui/layout/place"

const EntryFileDialogs = dialogSlot<{ entry: AnimeEntry }>(entryFileDialogAtom, () =>
    import("@/entry/files/entry-file-dialogs").then((module) => module.EntryFileDialogs),
)
const AnimeEntryMetadataModal = dialogSlot<{ entry: AnimeEntry; details?: AnilistAnimeDetails | null }>(
    entryMetadataModalOpenAtom,
    () => import("@/entry/metadata/anime-entry-metadata-modal").then((module) => module.AnimeEntryMetadataModal),
)

interface AnimeEntryDialogsProps {
    entry: AnimeEntry
    details?: AnilistAnimeDetails | null
}

/**
 * Dialogs that the anime's menu opens. Each one loads when it first opens, and closes when another anime's page opens.
 */
export function AnimeEntryDialogs({ entry, details }: AnimeEntryDialogsProps) {
    return (
        <>
            <EntryFileDialogs key={`files of ${entry.mediaId}`} entry={entry} />
            <AnimeEntryMetadataModal key={`metadata of ${entry.mediaId}`} entry={entry} details={details} />
        </>
    )
}
