/*
 * Connects the palette's open state and input, both held in shared atoms, to the dialog, and gives
 * the sections one context. The input is parsed into a command, which decides the sections that
 * are rendered; injected rows and navigation are rendered for any input. A selected row runs
 * through the context's select function, which closes or empties the palette before the row's own
 * action.
 */
import { useAtom } from "jotai"
import { useMemo, useRef, useState } from "react"
import { usePathname } from "@/core/navigation/router"
import { tovCommandInputAtom, tovCommandOpenAtom } from "@/core/state/tov-command"
import type { TovCommandContextValue } from "@/core/state/tov-command-injectables"
import { CommandPalette } from "@/ui/overlays/command-palette"
import { COMMAND_SECTIONS } from "./command-sections"
import { parseCommandInput } from "./parse-command-input"
import { TovCommandAutocomplete } from "./tov-command-autocomplete"
import { TovCommandContext } from "./tov-command-context"
import { TovCommandInjectedItems } from "./tov-command-injected-items"
import { TovCommandNavigation } from "./tov-command-navigation"
import { useTypingAhead } from "./use-typing-ahead"

export function TovCommandDialog() {
    const [isOpen, setOpen] = useAtom(tovCommandOpenAtom)
    const [input, setInput] = useAtom(tovCommandInputAtom)
    const field = useRef<HTMLInputElement>(null)
    const pathname = usePathname()
    const [hasRunItem, setHasRunItem] = useState(false)
    // Updates the state during rendering, so React renders again before it shows anything. After
    // "/settings" has run, the flag is true and the input empty; typing "x" or closing the palette
    // resets it.
    if (hasRunItem && (input !== "" || !isOpen)) setHasRunItem(false)
    useTypingAhead(isOpen)

    // Keeps its identity while the input and the path stay the same, because rows use the whole
    // context as a memo dependency.
    const context = useMemo(
        (): TovCommandContextValue => ({
            input,
            setInput,
            select: (action, { staysOpen = false } = {}) => {
                if (staysOpen) {
                    // Clears the input before the action runs, so that an action can set a new
                    // input. In the other order, that text would be lost.
                    setInput("")
                    setHasRunItem(true)
                } else setOpen(false)
                action()
            },
            command: parseCommandInput(input),
            router: { pathname },
        }),
        [input, pathname, setInput, setOpen],
    )

    /**
     * Focuses the input with the cursor at its end. By default, the dialog would select the text, and the next key
     * would replace what the user has already typed.
     */
    function focusField(event: Event): void {
        event.preventDefault()
        field.current?.focus({ preventScroll: true })
        field.current?.setSelectionRange(input.length, input.length)
    }

    return (
        <CommandPalette
            open={isOpen}
            onOpenChange={setOpen}
            onOpenAutoFocus={focusField}
            contentClass="tov-command-content"
            fieldRef={field}
            input={input}
            onInputChange={setInput}
            hasRunItem={hasRunItem}
            placeholder="Type a command or input..."
        >
            <TovCommandContext value={context}>
                {COMMAND_SECTIONS.map(
                    ({ commands, Section }) =>
                        commands.includes(context.command.command) && <Section key={commands[0]} />,
                )}
                <TovCommandInjectedItems />
                {context.command.isCommand && <TovCommandAutocomplete />}
                <TovCommandNavigation />
            </TovCommandContext>
        </CommandPalette>
    )
}
