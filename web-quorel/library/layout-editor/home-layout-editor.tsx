import { type ReactNode, useState } from "react"
import { useGetHomeItems } from "@/core/api/status"
import type { HomeItem } from "@/core/records/home-item"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { SortableList } from "@/ui/form/sortable-list"
import { AvailableHomeItemCard } from "./available-home-item-card"
import { HomeItemOptionsModal } from "./home-item-options-modal"
import { addItem, getAvailableTypes, removeItem, setItemOptions, sortItems } from "./home-layout-edits"
import { HomeLayoutItemRow } from "./home-layout-item-row"
import { useHomeLayoutEditor } from "./use-home-layout-editor"

/** Lets the user edit the home screen's items, and lists the items that can be added. */
export function HomeLayoutEditor() {
    const request = useGetHomeItems({ ignoresCachedData: true })
    return (
        <RequestContent
            request={request}
            placeholder={<LoadingSpinner />}
            title="Your layout could not be loaded"
            explanation="Nothing is lost: the server did not send it this time."
            className="mt-0"
        >
            {(stored) => <LoadedHomeLayoutEditor stored={stored} />}
        </RequestContent>
    )
}

function LoadedHomeLayoutEditor({ stored }: { stored: HomeItem[] | null }) {
    const { layout, save, isSaving } = useHomeLayoutEditor(stored)
    const [configuredId, setConfiguredId] = useState<HomeItem["id"]>()
    const [isConfiguring, setConfiguring] = useState(false)
    const configured = layout.find(({ id }) => id === configuredId)

    function configure(id: HomeItem["id"]) {
        setConfiguredId(id)
        setConfiguring(true)
    }
    return (
        <>
            <Section title="Home Layout">
                {layout.length ? (
                    <SortableList
                        items={layout}
                        getKey={getItemKey}
                        onSort={(sorted) => save(sortItems(sorted))}
                        isDraggedByRow
                        className="space-y-2"
                        rowClass="rounded-xl border bg-paper-lighter transition-colors hover:border-border-strong data-dragging:border-border-strong data-dragging:shadow-float"
                    >
                        {(item) => (
                            <HomeLayoutItemRow
                                item={item}
                                index={layout.indexOf(item)}
                                onRemove={(id) => save(removeItem(id), "Home item removed")}
                                onEditOptions={configure}
                                isUpdating={isSaving}
                            />
                        )}
                    </SortableList>
                ) : (
                    <EmptyNote className="px-8 py-10">
                        No items added yet. Add some items below to customize your home screen.
                    </EmptyNote>
                )}
            </Section>
            <Section title="Available Items">
                <ul className="grid grid-cols-2 gap-x-8 gap-y-1">
                    {getAvailableTypes(layout).map((type) => (
                        <AvailableHomeItemCard
                            key={type}
                            type={type}
                            onAdd={() => save(addItem(type), "Home item added")}
                            isUpdating={isSaving}
                        />
                    ))}
                </ul>
            </Section>
            {configured && (
                <HomeItemOptionsModal
                    item={configured}
                    isOpen={isConfiguring}
                    onClose={() => setConfiguring(false)}
                    onSave={async (id, options) => {
                        if (await save(setItemOptions(id, options), "Home layout updated")) setConfiguring(false)
                    }}
                    isUpdating={isSaving}
                />
            )}
        </>
    )
}

const getItemKey = ({ id }: HomeItem) => id ?? ""

function Section({ title, children }: { title: string; children: ReactNode }) {
    return (
        <section className="space-y-3">
            <h3 className="font-semibold text-[0.9375rem]">{title}</h3>
            {children}
        </section>
    )
}
