import { useAtomValue } from "jotai"
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { entryFileDialogAtom } from "@/entry/files/entry-file-dialog-state"
import { entryMetadataModalOpenAtom } from "@/entry/metadata/metadata-modal-state"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { place } from "@/ui/layout/place"

const EntryFileDialogs = place<{ entry: AnimeEntry }>(() =>
    import("@/entry/files/entry-file-dialogs").then((module) => module.EntryFileDialogs),
)
const AnimeEntryMetadataModal = place<{ entry: AnimeEntry; details?: AnilistAnimeDetails | null }>(() =>
    import("@/entry/metadata/anime-entry-metadata-modal").then((module) => module.AnimeEntryMetadataModal),
)

interface AnimeEntryDialogsProps {
    entry: AnimeEntry
    details?: AnilistAnimeDetails | null
}

/** The dialogs that the menu of an anime opens. Each loads when it is first wanted, and ends with its anime's page. */
export function AnimeEntryDialogs({ entry, details }: AnimeEntryDialogsProps) {
    const needsFileDialogs = useHasBeen(useAtomValue(entryFileDialogAtom) !== null)
    const needsMetadataModal = useHasBeen(useAtomValue(entryMetadataModalOpenAtom))
    return (
        <>
            {needsFileDialogs && <EntryFileDialogs key={`files of ${entry.mediaId}`} entry={entry} />}
            {needsMetadataModal && (
                <AnimeEntryMetadataModal key={`metadata of ${entry.mediaId}`} entry={entry} details={details} />
            )}
        </>
    )
}
