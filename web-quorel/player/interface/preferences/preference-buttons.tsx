/*
 * Button bar with reset on the left and cancel and save on the right.
 */
import { Button } from "@/ui/feedback/button"

interface PreferenceButtonsProps {
    onReset: () => void
    onCancel: () => void
    onSave: () => void
    isSaving: boolean
    /**
     * Disables only the save button. Resetting and cancelling remain possible with invalid input
     * and during a save.
     */
    canSave: boolean
}

export function PreferenceButtons({ onReset, onCancel, onSave, isSaving, canSave }: PreferenceButtonsProps) {
    return (
        <div className="flex items-center gap-2 pt-6">
            <Button intent="gray-basic" onClick={onReset}>
                Reset all
            </Button>
            <div className="flex-1" />
            <Button intent="gray-basic" onClick={onCancel}>
                Cancel
            </Button>
            <Button intent="white" loading={isSaving} disabled={!canSave} onClick={onSave}>
                Save
            </Button>
        </div>
    )
}
