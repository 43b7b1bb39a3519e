/*
 * Lays out the shortcut rows in columns and turns each change of a row into a new, complete
 * `keybindings` object for the parent. One key capture serves all rows, and `recordingKey` tells
 * which of them is waiting for a key.
 */
import type { PlayerKeybindings } from "@/core/state/player-keybindings"
import { getKeyCodeLabel } from "../../logic/key-labels"
import type { PlayerKeyAction } from "../../logic/player-keys"
import { KeybindingRow } from "./keybinding-row"
import { useKeyCapture } from "./use-key-capture"
import { useKeyboardLayout } from "./use-keyboard-layout"

interface KeybindingsEditorProps {
    /**
     * The grid has three tracks, so a fourth list would wrap onto a second line. The first action
     * of a list is the column's React key.
     */
    columns: PlayerKeyAction[][]
    keybindings: PlayerKeybindings
    onKeybindingsChange: (keybindings: PlayerKeybindings) => void
}

export function KeybindingsEditor({ columns, keybindings, onKeybindingsChange }: KeybindingsEditorProps) {
    // Copies the old binding before setting `key`, because otherwise recording a key would drop
    // the action's step size.
    const { recordingKey, handleKeyRecord } = useKeyCapture((action, key) =>
        onKeybindingsChange({ ...keybindings, [action]: { ...keybindings[action], key } }),
    )
    // The layout affects only the label on the button. The stored key stays the same.
    const layout = useKeyboardLayout()
    return (
        <div className="grid grid-cols-[8fr_5fr_7fr] gap-x-10">
            {columns.map((actions) => (
                <div key={actions[0]} className="space-y-2">
                    {actions.map((action) => (
                        <KeybindingRow
                            key={action}
                            actionKey={action}
                            binding={keybindings[action]}
                            keyLabel={getKeyCodeLabel(keybindings[action].key, layout)}
                            onBindingChange={(binding) => onKeybindingsChange({ ...keybindings, [action]: binding })}
                            isRecording={recordingKey === action}
                            onRecord={() => handleKeyRecord(action)}
                        />
                    ))}
                </div>
            ))}
        </div>
    )
}
