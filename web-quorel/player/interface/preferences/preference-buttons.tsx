import { Button } from "@/ui/feedback/button"

interface PreferenceButtonsProps {
    onReset: () => void
    onCancel: () => void
    onSave: () => void
    canSave: boolean
}

export function PreferenceButtons({ onReset, onCancel, onSave, canSave }: PreferenceButtonsProps) {
    return (
        <div className="flex items-center gap-2 pt-6">
            <Button intent="gray-basic" onClick={onReset}>
                Reset all
            </Button>
            <div className="flex-1" />
            <Button intent="gray-basic" onClick={onCancel}>
                Cancel
            </Button>
            <Button intent="white" disabled={!canSave} onClick={onSave}>
                Save
            </Button>
        </div>
    )
}
