import { useAtomValue } from "jotai"
import { useMemo } from "react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { Separator } from "@/ui/layout/separator"
import { VirtualList } from "@/ui/layout/virtual-list"
import { libraryExplorerSelectedPathsAtom } from "../explorer/explorer-state"
import type { SuperUpdateRule } from "./metadata-rules"
import { orderRenamings } from "./renaming-order"
import { computeSuperUpdateChange, type SuperUpdateChange } from "./super-update-change"
import { SuperUpdateFields } from "./super-update-fields"
import { EMPTY_SUPER_UPDATE_FORM, type SuperUpdateForm } from "./super-update-form"
import { SuperUpdatePreviewRow } from "./super-update-preview-row"
import { SuperUpdateRules } from "./super-update-rules"
import { findTakenNames } from "./taken-names"

const FORM_ID = "super-update-form"
const ROW_HEIGHT = 37

const NAME_TAKEN = "Another file in this folder would have the same name."
const CIRCLE = "Files can't trade names in one step. Give one of them a name of its own first."

export interface SuperUpdateDraft {
    form: SuperUpdateForm
    rules: SuperUpdateRule[]
}

export const EMPTY_SUPER_UPDATE_DRAFT: SuperUpdateDraft = { form: EMPTY_SUPER_UPDATE_FORM, rules: [] }

interface SuperUpdateEditorProps {
    /** Of the whole library. */
    fileNodes: LibraryExplorerNode[]
    draft: SuperUpdateDraft
    onChange: (draft: SuperUpdateDraft) => void
    isApplying: boolean
    /** The last attempt; the server may have stopped half way. */
    hasFailed: boolean
    onApply: (valid: SuperUpdateChange[], invalidCount: number) => void
}

/** The form, and under it what becomes of each selected file. */
export function SuperUpdateEditor(props: SuperUpdateEditorProps) {
    const { fileNodes, draft, onChange, isApplying, hasFailed, onApply } = props
    const { form, rules } = draft
    const { preview, changes, ordered, takenNames, circling } = usePreview(fileNodes, draft)

    return (
        // The pointer selects text here: only the sheet's edge moves it.
        <div data-vaul-no-drag className="flex min-h-0 grow flex-col gap-4 pt-1">
            <ScrollArea className="shrink-0" viewportClass="max-h-[52dvh]">
                <form
                    id={FORM_ID}
                    className="space-y-5 px-6 pb-1"
                    onSubmit={(event) => {
                        event.preventDefault()
                        onApply(ordered, changes.length - ordered.length)
                    }}
                >
                    <p className="text-muted-highlight text-sm">Update multiple file names and metadata at once.</p>
                    <SuperUpdateFields
                        form={form}
                        onChange={(changed) => onChange({ ...draft, form: { ...form, ...changed } })}
                    />
                    {form.editMetadata && (
                        <SuperUpdateRules
                            rules={rules}
                            onChange={(changed) => onChange({ ...draft, rules: changed })}
                        />
                    )}
                </form>
            </ScrollArea>
            <Separator />
            <div className="flex items-center gap-6 px-6 font-semibold text-sm tabular-nums">
                <span>Original ({preview.length})</span>
                <span>Renamed ({changes.length})</span>
                <Button
                    type="submit"
                    form={FORM_ID}
                    intent="white"
                    className="ml-auto"
                    disabled={changes.length === 0}
                    loading={isApplying}
                >
                    Apply ({changes.length})
                </Button>
            </div>
            {hasFailed && (
                <Alert intent="warning" className="mx-6">
                    The last attempt failed and may have changed some of the files. Those that already have their new
                    names are no longer listed.
                </Alert>
            )}
            {preview.length > 0 ? (
                <VirtualList
                    items={preview}
                    usualRowHeight={ROW_HEIGHT}
                    className="min-h-0 grow pr-3 pb-6 pl-6 [scrollbar-gutter:stable] [scrollbar-width:thin]"
                >
                    {(change) => (
                        <SuperUpdatePreviewRow
                            change={change}
                            obstacle={
                                (takenNames.has(change) && NAME_TAKEN) || (circling.has(change) && CIRCLE) || undefined
                            }
                        />
                    )}
                </VirtualList>
            ) : (
                <EmptyNote className="mx-6 py-10">No files selected</EmptyNote>
            )}
        </div>
    )
}

function usePreview(fileNodes: LibraryExplorerNode[], { form, rules }: SuperUpdateDraft) {
    const selectedPaths = useAtomValue(libraryExplorerSelectedPathsAtom)
    return useMemo(() => {
        const selected = fileNodes.filter(({ path }) => selectedPaths.has(path ?? ""))
        const preview = selected.map((node, index) => computeSuperUpdateChange(node, form, rules, index))
        const changes = preview.filter(({ willChange, metadataWillChange }) => willChange || metadataWillChange)
        const takenNames = findTakenNames(preview, fileNodes)
        return { preview, changes, takenNames, ...orderRenamings(changes.filter((change) => !takenNames.has(change))) }
    }, [fileNodes, selectedPaths, form, rules])
}
