/*
 * Shows a notice with Reset and Save buttons while the tab has unsaved edits. Save submits the
 * surrounding form, so the bar has to be rendered inside one. Reset instead empties the unsaved
 * edits directly and leaves the record of what has been sent untouched.
 */
import { Info } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { listEditedFields } from "@/ui/form/edits"
import { useFormState } from "@/ui/form/form"
import { cn } from "@/ui/foundation/class-names"
import { publishHeight } from "@/ui/foundation/publish-height"
import { isBeingSaved, useSettingsEdits } from "./settings-edits"

/**
 * The height is published only in narrow windows, where the bar is at the bottom and other elements must make room for
 * it.
 */
const publishUnsavedChangesHeight = publishHeight("--unsaved-changes-height", "(width < 64rem)")

/** Stays visible when the page scrolls. Rendered only while the surrounding form has unsaved changes. */
export function UnsavedChangesBar({ className }: { className?: string }) {
    const [edits, setEdits] = useSettingsEdits()
    const { isSubmitting } = useFormState()
    // Comes after the hooks, because React needs them to run on every render, even when there is
    // nothing to show.
    if (listEditedFields(edits).length === 0) return null
    // `isSubmitting` belongs to the mounted form and is lost when the user opens another tab,
    // while the stored edits still show that a save is running. Checking both keeps the buttons
    // disabled in a form that is reopened during its save.
    const isSaving = isSubmitting || isBeingSaved(edits)
    return (
        <div
            ref={publishUnsavedChangesHeight}
            role="status"
            className={cn(
                "fade-in slide-in-from-bottom-4 lg:slide-in-from-top-4 fixed inset-x-4 bottom-(--announcements-height) z-50 m-0 mb-4 flex animate-in items-center gap-3 rounded-xl border border-blue-800 bg-blue-950 py-2 pr-2 pl-4 text-sm shadow-float duration-300 lg:inset-x-auto lg:top-[max(2rem,var(--title-bar-height))] lg:right-4 lg:bottom-auto",
                className,
            )}
        >
            <Info aria-hidden="true" className="size-5 shrink-0 text-blue-400" />
            You have unsaved changes.
            <div className="ml-auto flex">
                <Button
                    intent="white-link"
                    size="sm"
                    className="px-2"
                    disabled={isSaving}
                    onClick={() => setEdits(({ sent }) => ({ sent, unsaved: {} }))}
                >
                    Reset
                </Button>
                <Button type="submit" intent="white-link" size="sm" className="px-2" disabled={isSaving}>
                    Save
                </Button>
            </div>
        </div>
    )
}
