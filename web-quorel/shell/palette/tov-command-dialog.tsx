import { useAtom } from "jotai"
import { type MouseEvent, useEffect, useMemo, useRef } from "react"
import { usePathname } from "@/core/navigation/router"
import { tovCommandInputAtom, tovCommandOpenAtom } from "@/core/state/tov-command"
import type { TovCommandContextValue } from "@/core/state/tov-command-injectables"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { CommandDialog, CommandInput, CommandList } from "@/ui/overlays/command-menu"
import { useCommandListStart } from "@/ui/overlays/use-command-list-start"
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
    const [highlighted, setHighlighted] = useStatePer(isOpen, "")
    const { listRef: commandListRef, goToStart: scrollToTop } = useCommandListStart(setHighlighted)
    const field = useRef<HTMLInputElement>(null)
    const pathname = usePathname()
    useTypingAhead(isOpen)

    const context = useMemo(
        (): TovCommandContextValue => ({
            input,
            setInput,
            resetInput: () => setInput(""),
            close: () => setOpen(false),
            select: (action) => {
                action?.()
                setInput("")
            },
            command: parseCommandInput(input),
            scrollToTop,
            commandListRef,
            router: { pathname },
        }),
        [input, pathname, setInput, setOpen, scrollToTop, commandListRef],
    )

    // biome-ignore lint/correctness/useExhaustiveDependencies: another input or page has another list
    useEffect(scrollToTop, [input, pathname])

    /** The primitive would select the text, and the next letter replace what was typed ahead. */
    function focusField(event: Event): void {
        event.preventDefault()
        field.current?.focus({ preventScroll: true })
        field.current?.setSelectionRange(input.length, input.length)
    }

    return (
        <CommandDialog
            open={isOpen}
            onOpenChange={setOpen}
            onOpenAutoFocus={focusField}
            overlayClass="bg-black/30"
            contentClass="tov-command-content max-w-2xl"
            commandClass="h-[300px]"
            commandProps={{ value: highlighted, onValueChange: setHighlighted }}
        >
            <TovCommandContext value={context}>
                <CommandInput
                    ref={field}
                    value={input}
                    onValueChange={setInput}
                    placeholder="Type a command or input..."
                />
                <CommandList ref={commandListRef} onMouseDown={keepFocusInField}>
                    {COMMAND_SECTIONS.map(
                        ({ commands, Section }) =>
                            commands.includes(context.command.command) && <Section key={commands[0]} />,
                    )}
                    <TovCommandInjectedItems />
                    {context.command.isCommand && <TovCommandAutocomplete />}
                    <TovCommandNavigation />
                </CommandList>
            </TovCommandContext>
        </CommandDialog>
    )
}

/** A row that is clicked may leave the palette open, for more to be typed. */
function keepFocusInField(event: MouseEvent): void {
    event.preventDefault()
}
