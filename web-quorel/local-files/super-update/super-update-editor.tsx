import { useMemo } from "react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"
import { Separator } from "@/ui/layout/separator"
import { VirtualList } from "@/ui/layout/virtual-list"
import { orderRenamings } from "./renaming-order"
import { findRemainingChanges, type SuperUpdateAttempt } from "./super-update-attempt"
import { computeSuperUpdateChange } from "./super-update-change"
import { SuperUpdateFields } from "./super-update-fields"
import type { SuperUpdateDraft } from "./super-update-form"
import { SuperUpdatePreviewRow } from "./super-update-preview-row"
import { SuperUpdateRules } from "./super-update-rules"
import { findTakenNames } from "./taken-names"

const FORM_ID = "super-update-form"
const ROW_HEIGHT = 37

const NAME_TAKEN = "Another file in this folder would have the same name."
const CIRCLE = "Files can't trade names in one step. Give one of them a name of its own first."

interface SuperUpdateEditorProps {
    /** All files in the library. */
    fileNodes: LibraryExplorerNode[]
    selectedPaths: ReadonlySet<string>
    draft: SuperUpdateDraft
    onChange: (draft: SuperUpdateDraft) => void
    isApplying: boolean
    /** The last attempt to apply changes. Undefined if there was none, or if it succeeded. */
    attempt: SuperUpdateAttempt | undefined
    onApply: (plan: SuperUpdatePlan) => void
}

/** The form, and below it a preview of the changes to the selected files. */
export function SuperUpdateEditor(props: SuperUpdateEditorProps) {
    const { fileNodes, selectedPaths, draft, onChange, isApplying, attempt, onApply } = props
    const { form, rules } = draft
    const plan = usePlan(fileNodes, selectedPaths, draft, attempt)
    const { preview, changes, takenNames, circling, isRest } = plan

    return (
        // Without `data-vaul-no-drag`, selecting text would drag the bottom sheet.
        <div data-vaul-no-drag className="flex min-h-0 grow flex-col gap-4 pt-1">
            <ScrollArea className="shrink-0" viewportClass="max-h-[52dvh]">
                <form
                    id={FORM_ID}
                    className="space-y-5 px-6 pb-1"
                    onSubmit={(event) => {
                        event.preventDefault()
                        onApply(plan)
                    }}
                    // Only "Apply" submits the form. Otherwise, the Enter key could rename files before the user has
                    // entered everything, and renaming can't be undone.
                    onKeyDown={(event) => {
                        if (event.key === "Enter" && event.target instanceof HTMLInputElement) event.preventDefault()
                    }}
                >
                    <p className="text-muted-highlight text-sm">Update multiple file names and metadata at once.</p>
                    <LockableFieldset isLocked={isApplying} className="space-y-5">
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
                    </LockableFieldset>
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
            {isRest && !isApplying && (
                <Alert intent="warning" className="mx-6">
                    The last attempt failed and may have changed some of the files. "Apply" does only what is left of
                    it.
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

export type SuperUpdatePlan = ReturnType<typeof usePlan>

/** Returns the planned changes to the selected files, or what is left of them after a failed attempt. */
function usePlan(
    fileNodes: LibraryExplorerNode[],
    selectedPaths: ReadonlySet<string>,
    draft: SuperUpdateDraft,
    attempt: SuperUpdateAttempt | undefined,
) {
    return useMemo(() => {
        const isIn = (paths: ReadonlySet<string>, { path }: LibraryExplorerNode) => paths.has(path ?? "")
        const isRest =
            attempt?.draft === draft &&
            fileNodes.every((node) => isIn(attempt.selectedPaths, node) === isIn(selectedPaths, node))
        // Don't compute the changes again after a failed attempt: files could get other numbers, or be changed twice.
        const preview = isRest
            ? findRemainingChanges(attempt, fileNodes)
            : fileNodes
                  .filter((node) => isIn(selectedPaths, node))
                  .map((node, index) => computeSuperUpdateChange(node, draft.form, draft.rules, index))
        const changes = preview.filter(({ willChange, metadataWillChange }) => willChange || metadataWillChange)
        const takenNames = findTakenNames(preview, fileNodes)
        const { ordered, circling } = orderRenamings(changes.filter((change) => !takenNames.has(change)))
        return { draft, selectedPaths, isRest, preview, changes, takenNames, ordered, circling }
    }, [fileNodes, selectedPaths, draft, attempt])
}
