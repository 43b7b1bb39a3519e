import { type ReactNode, useState } from "react"
import { toast } from "@/core/browser/toast"
import type { HomeItem, HomeItemOptions, HomeItemType } from "@/core/records/home-item"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { SortableList } from "@/ui/form/sortable-list"
import { AvailableHomeItemCard } from "./available-home-item-card"
import { HomeItemOptionsModal } from "./home-item-options-modal"
import { createHomeItem, getAvailableTypes } from "./home-layout-edits"
import { HomeLayoutItemRow } from "./home-layout-item-row"
import type { useHomeLayoutEditor } from "./use-home-layout-editor"

type HomeLayoutEditorProps = ReturnType<typeof useHomeLayoutEditor>

/** The home screen's items, beside those that can be added. */
export function HomeLayoutEditor({ layout, isLoaded, hasFailed, retry, ...editor }: HomeLayoutEditorProps) {
    if (hasFailed) {
        return (
            <LuffyError title="Your layout could not be loaded" reset={retry} className="mt-0">
                Nothing is lost: the server did not send it this time.
            </LuffyError>
        )
    }
    if (!isLoaded) return <LoadingSpinner />
    return <LoadedHomeLayoutEditor layout={layout} {...editor} />
}

function LoadedHomeLayoutEditor({
    layout,
    save,
    isSaving,
}: Pick<HomeLayoutEditorProps, "layout" | "save" | "isSaving">) {
    const [configuredId, setConfiguredId] = useState<HomeItem["id"]>()
    const [isConfiguring, setConfiguring] = useState(false)
    const configured = layout.find(({ id }) => id === configuredId)

    function configure(id: HomeItem["id"]) {
        setConfiguredId(id)
        setConfiguring(true)
    }
    function add(type: HomeItemType) {
        save([...layout, createHomeItem(type)], () => toast.success("Home item added"))
    }
    function remove(removedId: HomeItem["id"]) {
        save(
            layout.filter(({ id }) => id !== removedId),
            () => toast.success("Home item removed"),
        )
    }
    function saveOptions(changedId: HomeItem["id"], options: HomeItemOptions) {
        save(
            layout.map((item) => (item.id === changedId ? { ...item, options } : item)),
            () => {
                toast.success("Home layout updated")
                setConfiguring(false)
            },
        )
    }
    return (
        <>
            <Section title="Home Layout">
                {layout.length ? (
                    <SortableList
                        items={layout}
                        getKey={getItemKey}
                        onSort={save}
                        isDraggedByRow
                        className="space-y-2"
                        rowClass="rounded-xl border bg-paper-lighter transition-colors hover:border-border-strong data-dragging:border-border-strong data-dragging:shadow-float"
                    >
                        {(item) => (
                            <HomeLayoutItemRow
                                item={item}
                                index={layout.indexOf(item)}
                                onRemove={remove}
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
                        <AvailableHomeItemCard key={type} type={type} onAdd={add} isUpdating={isSaving} />
                    ))}
                </ul>
            </Section>
            {configured && (
                <HomeItemOptionsModal
                    item={configured}
                    isOpen={isConfiguring}
                    onClose={() => setConfiguring(false)}
                    onSave={saveOptions}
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
