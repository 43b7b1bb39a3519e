/*
 * Draws one shortcut as a label, an optional step input and a button with the current key. The row
 * keeps no state: a new step goes up through `onBindingChange`, while a click on the button only
 * asks the parent to start recording.
 */
import type { PlayerKeybinding } from "@/core/state/player-keybindings"
import { Button } from "@/ui/feedback/button"
import { NumberInput } from "@/ui/fields/number-input"
import type { PlayerKeyAction } from "../../logic/player-keys"
import { LISTED_KEYBINDINGS } from "./keybinding-columns"

interface KeybindingRowProps {
    actionKey: PlayerKeyAction
    binding: PlayerKeybinding
    /** Label of the binding's key on the user's keyboard. */
    keyLabel: string
    /**
     * Gets the complete binding, with the fields that weren't edited copied over, so the parent
     * can replace the old one.
     */
    onBindingChange: (binding: PlayerKeybinding) => void
    /** True while the row waits for the user to press a new key. */
    isRecording: boolean
    /**
     * Doesn't deliver a key. The parent captures the key press and passes the result back as
     * `binding` and `keyLabel`.
     */
    onRecord: () => void
}

export function KeybindingRow({
    actionKey,
    binding,
    keyLabel,
    onBindingChange,
    isRecording,
    onRecord,
}: KeybindingRowProps) {
    // The label decides whether the step input appears, not `binding.value`. An action with a
    // label but no stored value shows 0.
    const { action, value: valueLabel } = LISTED_KEYBINDINGS[actionKey]
    // While recording, the button has no `aria-label`, so that its visible "Press key..." becomes
    // the accessible name.
    return (
        <div className="flex min-h-9 items-center gap-2 text-sm">
            <span className="flex-1">{action}</span>
            {valueLabel && (
                <>
                    <span className="text-muted text-xs">{valueLabel}:</span>
                    <KeybindingValueInput
                        actionKey={actionKey}
                        value={binding.value ?? 0}
                        onValueChange={(value) => onBindingChange({ ...binding, value })}
                    />
                </>
            )}
            <Button
                intent={isRecording ? "white-outline" : "gray-outline"}
                size="sm"
                className="min-w-12"
                aria-label={isRecording ? undefined : `${action}: ${keyLabel}`}
                onClick={onRecord}
            >
                {isRecording ? "Press key..." : keyLabel}
            </Button>
        </div>
    )
}

interface KeybindingValueInputProps {
    actionKey: PlayerKeyAction
    value: number
    onValueChange: (value: number) => void
}

/** Input for an action's step size, such as the seconds to seek. */
export function KeybindingValueInput({ actionKey, value, onValueChange }: KeybindingValueInputProps) {
    // Use this only for actions with a value label, as `KeybindingRow` does, because the label
    // becomes part of the accessible name.
    const { action, value: valueLabel } = LISTED_KEYBINDINGS[actionKey]
    // Speed actions move in steps of 0.25, for example from 1 to 1.25, and others in whole steps.
    // Input that isn't a number is reported as 0, so `NaN` doesn't end up in a binding.
    return (
        <NumberInput
            aria-label={`${action}, ${valueLabel}`}
            size="sm"
            fieldClass="w-16"
            hideControls
            min={0}
            step={actionKey.includes("Speed") ? 0.25 : 1}
            value={value}
            onValueChange={(number) => onValueChange(Number.isNaN(number) ? 0 : number)}
        />
    )
}
