import { atom, useSetAtom } from "jotai"
import { storedAtom } from "./stored-atom"

export const tovCommandOpenAtom = atom(false)
export const tovCommandInputAtom = atom("")

export const TOV_COMMAND_SHORTCUTS_DEFAULT = ["meta+j", "q"]

/** Two key combinations that open the command palette, in the notation of `describeKeyPress`. */
export const tovCommandShortcutsAtom = storedAtom("tov-command-shortcuts", TOV_COMMAND_SHORTCUTS_DEFAULT)

/** Returns functions that open or close the command palette and set its input. Closing the palette clears the input. */
export function useTovCommand() {
    return {
        setTovCommandOpen: useSetAtom(tovCommandOpenAtom),
        setTovCommandInput: useSetAtom(tovCommandInputAtom),
    }
}
