import { useAtom } from "jotai"
import { useEffect } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { Modal } from "@/ui/overlays/modal"
import { type EntryFileAction, entryFileDialogAtom } from "./entry-file-dialog-state"
import { EntryFilesForm } from "./entry-files-form"

const TITLES: [EntryFileAction, string][] = [
    ["download", "Select files to download"],
    ["unmatch", "Select files to unmatch"],
    ["delete", "Select files to delete"],
]

/** Callers must set the anime's ID as the `key`, so that an open dialog closes when another anime's page opens. */
export function EntryFileDialogs({ entry }: { entry: AnimeEntry }) {
    const [current, setCurrent] = useAtom(entryFileDialogAtom)
    useEffect(() => () => setCurrent(null), [setCurrent])

    return TITLES.map(([action, title]) => (
        <Modal
            key={action}
            open={action === current}
            onOpenChange={() => setCurrent(null)}
            title={title}
            headerClass="sm:px-8 sm:text-center"
            contentClass="max-w-2xl"
        >
            {entry.media && <EntryFilesForm entry={entry} action={action} onDone={() => setCurrent(null)} />}
        </Modal>
    ))
}
