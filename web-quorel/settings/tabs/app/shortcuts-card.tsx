/*
 * Lets the user record two key combinations for opening the command palette, or reset them. Both
 * live in one atom as an array with the main combination first. None of this goes through the
 * settings form, so its save button has no effect here.
 */
import { useAtom } from "jotai"
import { TOV_COMMAND_SHORTCUTS_DEFAULT, tovCommandShortcutsAtom } from "@/core/state/tov-command"
import { Button } from "@/ui/feedback/button"
import { KeyRecorder } from "@/ui/form/key-recorder"
import { SettingsCard } from "../../settings-card"

/** Changes are stored on this device immediately. */
export function ShortcutsCard() {
    const [shortcuts, setShortcuts] = useAtom(tovCommandShortcutsAtom)
    // Missing entries become empty strings, so both recorders get a string. Each `onRecord` below
    // writes the full pair, because the setter replaces the array and the other combination would
    // be lost otherwise.
    const [first = "", second = ""] = shortcuts
    // Compares position by position, so the two default combinations in swapped order count as
    // changed and bring up the Reset button.
    const isDefault = shortcuts.every((shortcut, index) => shortcut === TOV_COMMAND_SHORTCUTS_DEFAULT[index])
    return (
        <SettingsCard title="Keyboard Shortcuts">
            <div className="flex flex-wrap items-center gap-2 text-sm">
                <p className="grow font-semibold">Open command palette</p>
                <KeyRecorder
                    aria-label={`Shortcut: ${first}`}
                    intent="gray-subtle"
                    size="sm"
                    combination={first}
                    onRecord={(pressed) => setShortcuts([pressed, second])}
                />
                <span className="text-muted">or</span>
                <KeyRecorder
                    aria-label={`Alternative shortcut: ${second}`}
                    intent="gray-subtle"
                    size="sm"
                    combination={second}
                    onRecord={(pressed) => setShortcuts([first, pressed])}
                />
                {!isDefault && (
                    <Button
                        intent="gray-basic"
                        size="sm"
                        rounded
                        onClick={() => setShortcuts(TOV_COMMAND_SHORTCUTS_DEFAULT)}
                    >
                        Reset
                    </Button>
                )}
            </div>
        </SettingsCard>
    )
}
