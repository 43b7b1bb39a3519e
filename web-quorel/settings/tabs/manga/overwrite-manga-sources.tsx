import { useAtom } from "jotai"
import { toast } from "@/core/browser/toast"
import type { Extension } from "@/core/records/extension"
import { useStoredMangaProviders } from "@/manga/preferences/use-stored-manga-providers"
import { Button } from "@/ui/feedback/button"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { mangaSourcesUndoAtom } from "./manga-sources-undo"

const UNDO_DELAY = 500

interface OverwriteMangaSourcesProps {
    provider: Extension
    installed: Extension[]
}

/** Reads every manga from the default provider, whatever was chosen for each. */
export function OverwriteMangaSources({ provider, installed }: OverwriteMangaSourcesProps) {
    const { storedProviders, overwriteStoredProviders, overwriteStoredProvidersWith } =
        useStoredMangaProviders(installed)
    const [previous, setPrevious] = useAtom(mangaSourcesUndoAtom)
    const question = useConfirmationDialog({
        title: "Overwrite all sources",
        description:
            "This will overwrite the selected source of all manga series you've opened with the default provider. Are you sure you want to proceed?",
        actionText: "Overwrite",
        actionIntent: "warning",
        onConfirm: () => {
            overwriteStoredProvidersWith(provider.id ?? "")
            toast.success("All source selections have been overwritten.")
            setTimeout(() => setPrevious(storedProviders), UNDO_DELAY)
        },
    })
    return (
        <div className="flex flex-wrap gap-2">
            <Button intent="gray-subtle" size="sm" onClick={question.open}>
                Overwrite all manga sources with {provider.name}
            </Button>
            {previous && (
                <Button
                    intent="gray-basic"
                    size="sm"
                    onClick={() => {
                        overwriteStoredProviders(previous)
                        setPrevious(null)
                        toast.success("Previous source selections have been restored.")
                    }}
                >
                    Undo
                </Button>
            )}
            <ConfirmationDialog {...question} />
        </div>
    )
}
