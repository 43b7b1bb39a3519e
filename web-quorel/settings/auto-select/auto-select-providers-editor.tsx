import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import { Combobox } from "@/ui/fields/combobox"
import { toOption } from "@/ui/fields/select-option"
import { SortableList } from "@/ui/form/sortable-list"
import { createSortableValue } from "@/ui/form/sortable-value"
import { SortableLabelRow } from "@/ui/form/sortable-value-row"
import { keepInstalled, useEditedMember } from "./edited-auto-select-profile"
import { LabelledList } from "./labelled-list"

const MAX_PROVIDERS = 3

export function AutoSelectProvidersEditor() {
    const [edited, setProviders] = useEditedMember("providers")
    const { data: extensions } = useListAnimeTorrentProviderExtensions()
    const providers = keepInstalled(edited, extensions)
    const isFull = providers.length >= MAX_PROVIDERS
    const nameOf = (id: string) => (extensions ? extensions.find((each) => each.id === id)?.name || "N/A" : id)

    return (
        <LabelledList label="Providers (ordered, max 3)" help="Select up to 3 providers in order of priority">
            <Combobox
                label="Add provider"
                multiple
                options={(extensions ?? [])
                    .filter(({ id }) => !providers.some(({ value }) => value === id))
                    .map(toOption)}
                emptyMessage="No providers found"
                disabled={isFull}
                value={[]}
                // Check `isFull`, because the list of options can stay open after the last allowed provider was added.
                onValueChange={([id]) =>
                    id && !isFull && setProviders([...providers, createSortableValue("provider", id)])
                }
            />
            {providers.length > 0 && (
                <SortableList
                    items={providers}
                    getKey={({ id }) => id}
                    onSort={setProviders}
                    className="space-y-2"
                    rowClass="data-dragging:opacity-50"
                >
                    {({ id, value }) => (
                        <SortableLabelRow
                            id={id}
                            value={nameOf(value)}
                            onRemove={() => setProviders(providers.filter((other) => other.id !== id))}
                        />
                    )}
                </SortableList>
            )}
        </LabelledList>
    )
}
