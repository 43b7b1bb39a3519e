/*
 * Confirming the dialog writes one provider over the stored sources, and the sources from before
 * are then put into a shared atom. While that atom holds a value, an Undo button is shown that
 * writes the old sources back. Because the atom lives outside the component, the offer to undo
 * survives leaving the settings tab.
 */
import { useAtom, useAtomValue } from "jotai"
import { toast } from "@/core/browser/toast"
import type { Extension } from "@/core/records/extension"
import { mapEntriesByMedia } from "@/core/state/entries-by-media"
import { mangaCollectionAtom } from "@/core/state/manga-collection"
import type { MangaEntryProviders } from "@/manga/preferences/manga-preferences"
import { useStoredMangaProviders } from "@/manga/preferences/use-stored-manga-providers"
import { Button } from "@/ui/feedback/button"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { SubjectNames } from "@/ui/overlays/subject-names"
import { mangaSourcesUndoAtom } from "./manga-sources-undo"

/**
 * Milliseconds between the end of the overwrite and the appearance of Undo.
 */
const UNDO_DELAY = 500

interface OverwriteMangaSourcesProps {
    provider: Extension
    installed: Extension[]
}

/** Buttons that replace the stored source of each manga with the default provider, and undo the replacement. */
export function OverwriteMangaSources({ provider, installed }: OverwriteMangaSourcesProps) {
    const { storedProviders, overwriteStoredProviders, overwriteStoredProvidersWith } =
        useStoredMangaProviders(installed)
    const [previous, setPrevious] = useAtom(mangaSourcesUndoAtom)
    const question = useConfirmationDialog({
        title: "Overwrite all sources",
        description:
            "This will overwrite the selected source of all manga series you've opened with the default provider. Are you sure you want to proceed?",
        subject: <MangaWithOtherSource provider={provider} storedProviders={storedProviders} />,
        actionText: "Overwrite",
        actionIntent: "warning",
        onConfirm: overwrite,
    })

    // The function keeps the storedProviders of the render that created it, so after the await it
    // still reads the sources from before the overwrite. Don't read them afresh after the await,
    // or Undo would restore the new ones.
    async function overwrite(): Promise<void> {
        // Failed requests have already shown an error. The other changes can still be undone.
        const areAllSaved = await overwriteStoredProvidersWith(provider.id ?? "")
        if (areAllSaved) toast.success("All source selections have been overwritten.")
        // If all manga already had this source, don't replace the earlier sources that Undo restores.
        const hasChanged = Object.values(storedProviders).some((id) => id !== provider.id)
        if (hasChanged) setTimeout(() => setPrevious(storedProviders), UNDO_DELAY)
    }

    // The offer is cleared before the request, so Undo can't be clicked twice. If the request
    // fails, it comes back, unless a newer overwrite has filled the atom meanwhile.
    async function undo(before: MangaEntryProviders): Promise<void> {
        setPrevious(null)
        if (await overwriteStoredProviders(before)) toast.success("Previous source selections have been restored.")
        else setPrevious((since) => since ?? before)
    }

    return (
        <div className="flex flex-wrap gap-2">
            <Button
                intent="gray-subtle"
                size="sm"
                className="h-auto min-h-8 max-w-full whitespace-normal py-1.5"
                onClick={question.open}
            >
                Overwrite all manga sources with {provider.name}
            </Button>
            {previous && (
                <Button intent="gray-basic" size="sm" onClick={() => undo(previous)}>
                    Undo
                </Button>
            )}
            <ConfirmationDialog {...question} />
        </div>
    )
}

interface MangaWithOtherSourceProps {
    provider: Extension
    storedProviders: MangaEntryProviders
}

/** Names the manga whose source will change, except those that aren't in the user's lists. */
function MangaWithOtherSource({ provider, storedProviders }: MangaWithOtherSourceProps) {
    const entries = [...mapEntriesByMedia(useAtomValue(mangaCollectionAtom)?.lists)]
    // Manga without a stored source are left out. With provider "a" and stored sources {1: "a", 2:
    // "b"}, just manga 2 is named.
    const hasOtherSource = ([mediaId]: (typeof entries)[number]) =>
        mediaId in storedProviders && storedProviders[mediaId] !== provider.id
    return <SubjectNames names={entries.filter(hasOtherSource).map(([, { media }]) => media?.title?.userPreferred)} />
}
