import { useAtom } from "jotai"
import type { Extension } from "@/core/records/extension"
import { Button } from "@/ui/feedback/button"
import { Combobox } from "@/ui/fields/combobox"
import { listOptionsByName } from "@/ui/fields/select-option"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { findExtraProviderIds, torrentSearchExtraProviderIdsAtom } from "./searched-providers"

interface ExtraProvidersProps {
    providers: Extension[]
    selectedId: string
}

/** Selects additional providers for the search. Changes apply when the user clicks "Save". */
export function ExtraProviders({ providers, selectedId }: ExtraProvidersProps) {
    const [chosenIds, saveIds] = useAtom(torrentSearchExtraProviderIdsAtom)
    const savedIds = findExtraProviderIds(chosenIds, providers, selectedId)
    const saved = JSON.stringify(savedIds)
    const [pendingIds, setPendingIds] = useResettingState(`${selectedId} ${saved}`, savedIds)
    const isChanged = JSON.stringify(pendingIds) !== saved

    return (
        <div data-torrent-search-container-extra-providers className="flex items-end gap-2">
            <Combobox
                label="Additional providers"
                placeholder="Add providers"
                emptyMessage="No providers found"
                multiple
                options={listOptionsByName(providers.filter(({ id }) => id !== selectedId))}
                value={pendingIds}
                onValueChange={setPendingIds}
            />
            <Button
                intent={isChanged ? "white" : "gray-subtle"}
                size="lg"
                disabled={!isChanged}
                onClick={() => saveIds(findExtraProviderIds(pendingIds, providers, selectedId))}
            >
                Save
            </Button>
        </div>
    )
}
