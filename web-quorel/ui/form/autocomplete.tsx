/*
 * Combines a visible text field with a popover list of options, and derives the chosen option from
 * the text. `useAutocompleteOption` holds the text, and typing in either field or choosing an
 * option goes through its `write`. The visible input keeps the focus while the user types, until
 * the Down key hands it to the list's hidden search field, where `Command` handles the keys. Both
 * fields share `handleBlur`, so moving between them doesn't count as leaving.
 */
import { cva } from "class-variance-authority"
import { Check } from "lucide-react"
import {
    type ComponentProps,
    type FocusEvent,
    type KeyboardEvent,
    type ReactNode,
    useImperativeHandle,
    useRef,
    useState,
} from "react"
import { flushSync } from "react-dom"
import { toComparable } from "@/core/browser/comparable-text"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { describedByFrame, type FieldFrameProps } from "@/ui/fields/field-frame"
import { InputField, useInputField } from "@/ui/fields/input-field"
import { HIDDEN_INPUT_CLASS, INPUT_STYLES, type InputPartProps } from "@/ui/fields/input-parts"
import { type AutocompleteOption, useAutocompleteOption } from "@/ui/form/typed-option"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import {
    Command,
    CommandEmpty,
    CommandGroup,
    CommandInput,
    CommandItem,
    CommandList,
    type CommandProps,
} from "@/ui/overlays/command-menu"
import { Popover } from "@/ui/overlays/popover"

/**
 * The list's search field is hidden, so the ring around `command` shows that it has the focus.
 * Icons of options that aren't chosen become transparent instead of being removed, which keeps the
 * labels aligned.
 */
const AUTOCOMPLETE_STYLES = defineStyles({
    root: cva("UI-Autocomplete__root"),
    container: cva("UI-Autocomplete__container w-full min-w-0"),
    // A flex container, so that the list of options shrinks in low windows instead of being cut off.
    popover: cva("UI-Autocomplete__popover flex w-(--radix-popover-trigger-width) flex-col overflow-hidden p-0"),
    command: cva("UI-Autocomplete__command focus-within:inset-ring focus-within:inset-ring-white/30"),
    checkIcon: cva("UI-Autocomplete__checkIcon size-4 data-[selected=false]:opacity-0"),
})

/**
 * `string & {}` accepts other strings while editors still suggest "options". The component reads
 * `type` itself and doesn't pass it to the `<input>`.
 */
export type AutocompleteProps = Omit<
    ComponentProps<"input">,
    keyof FieldFrameProps | keyof InputPartProps | "value" | "defaultValue" | "type"
> &
    FieldFrameProps &
    InputPartProps & {
        options: AutocompleteOption[]
        value?: AutocompleteOption
        defaultValue?: AutocompleteOption
        /** Also called on mount, with the initial option. */
        onValueChange?: (option: AutocompleteOption | undefined) => void
        onTextChange?: (text: string) => void
        /** Whether to filter the options by the text. If false, the caller must filter them. */
        autoFilter?: boolean
        isFetching?: boolean
        /**
         * If given, the list can be shown even without a match.
         */
        emptyMessage?: ReactNode
        /** If "options", text that matches no option is reverted on blur. */
        type?: "options" | (string & {})
        popoverClass?: string
        checkIconClass?: string
        containerClass?: string
        commandClass?: string
        commandProps?: CommandProps
    }

/** A text input that suggests options. By default, it also accepts other text. */
export function Autocomplete(props: AutocompleteProps) {
    const { own, frame, row, look } = useInputField(props)
    // The handlers are taken out of `attributes` because the component calls them from its own.
    // `ref` is taken out because the component needs its own ref to the input, and exposes that
    // element through `useImperativeHandle`.
    const {
        options,
        value,
        defaultValue,
        onValueChange,
        onTextChange,
        onChange,
        onKeyDown,
        onBlur,
        autoFilter = true,
        isFetching = false,
        emptyMessage,
        type,
        className,
        popoverClass,
        checkIconClass,
        containerClass,
        commandClass,
        commandProps,
        ref,
        ...attributes
    } = own
    const input = useRef<HTMLInputElement>(null)
    const search = useRef<HTMLInputElement>(null)
    const panel = useRef<HTMLDivElement>(null)
    useImperativeHandle(ref, () => input.current as HTMLInputElement, [])

    const typed = useAutocompleteOption({ options, value, defaultValue, onValueChange, onTextChange })
    // A request rather than the visible state. If the user types "Tokx", the list disappears but
    // this stays true, so deleting the "x" brings it back.
    const [isOpen, setIsOpen] = useState(false)
    // Also checked in `handleOpenRequest`, because the popover's trigger is the wrapper around the
    // input, which isn't disabled along with it.
    const isBlocked = frame.disabled || frame.readonly
    const isListShown = isOpen && (Boolean(emptyMessage) || hasMatch(options, typed.text))

    function handleOpenRequest(isWanted: boolean) {
        if (!isWanted) {
            setIsOpen(false)
            // Setting the state doesn't remove the list yet, so its search field can still hold
            // the focus here. Moving the focus back now keeps it from getting lost when the list
            // goes away.
            if (panel.current?.contains(document.activeElement)) input.current?.focus()
        } else if (!isBlocked && hasMatch(options, typed.text)) {
            setIsOpen(true)
        }
    }

    // Handles keys pressed in the visible input. Letters open the list but still go to the input,
    // because the focus moves on the Down key alone.
    function handleKeyDown(event: KeyboardEvent<HTMLInputElement>) {
        onKeyDown?.(event)
        if (KEYS_THAT_LEAVE.includes(event.key)) return
        // Render the list's search field immediately, so that it can receive the focus.
        flushSync(() => setIsOpen(true))
        // The ref is null if the list has nothing to show, and the focus then stays in the input.
        if (event.key === "ArrowDown") search.current?.focus()
    }

    // `relatedTarget` is null if nothing else takes the focus, which counts as leaving. The
    // caller's `onBlur` runs after the revert and may receive an event from the list's search
    // field.
    function handleBlur(event: FocusEvent<HTMLInputElement>) {
        const next = event.relatedTarget
        if (next === input.current || panel.current?.contains(next)) return
        if (type === "options") typed.write(typed.committedText)
        onBlur?.(event)
    }

    // Writes a label instead of setting the option, so that typing and choosing share one path.
    // Choosing "Tokyo" while it is chosen writes an empty text, which deselects it. The focus
    // returns to the input in case the choice was made from the search field.
    function choose(option: AutocompleteOption) {
        typed.write(option.value === typed.chosen?.value ? "" : option.label)
        input.current?.focus()
    }

    // `name` is on the visible input, so a form receives the text and not the option's value.
    // `commandProps` follows `shouldFilter` and can override it. The items use their labels as
    // values, so `Command` filters by what the user sees.
    return (
        <InputField frame={frame} row={row}>
            <Popover
                open={isListShown}
                onOpenChange={handleOpenRequest}
                // Not modal, because users type in the text field, which is outside the popover.
                modal={false}
                ref={panel}
                // Keep the focus in the text field when the user clicks in the list.
                onMouseDown={(event) => event.preventDefault()}
                className={cn(AUTOCOMPLETE_STYLES.popover(), popoverClass)}
                // The trigger contains the text field and isn't a button, so it must not have a button's ARIA
                // attributes.
                triggerProps={{ "aria-haspopup": undefined, "aria-expanded": undefined, "aria-controls": undefined }}
                trigger={
                    <div className={cn(AUTOCOMPLETE_STYLES.container(), containerClass)}>
                        <input
                            ref={input}
                            id={frame.id}
                            name={frame.name}
                            role="combobox"
                            aria-autocomplete="list"
                            aria-expanded={isListShown}
                            autoComplete="off"
                            required={frame.required}
                            disabled={isBlocked}
                            data-disabled={frame.disabled}
                            data-error={look.hasError}
                            data-readonly={frame.readonly}
                            aria-readonly={frame.readonly}
                            {...describedByFrame(frame)}
                            {...attributes}
                            value={typed.text}
                            onChange={(event) => {
                                onChange?.(event)
                                // Uses the event's text, because `typed.text` still holds the
                                // previous one. This also opens the list for text that arrives
                                // without a key press, such as a paste with the mouse.
                                if (autoFilter && hasMatch(options, event.target.value)) setIsOpen(true)
                                typed.write(event.target.value)
                            }}
                            onKeyDown={handleKeyDown}
                            onBlur={handleBlur}
                            className={cn(INPUT_STYLES.root(look), AUTOCOMPLETE_STYLES.root(), className)}
                        />
                    </div>
                }
            >
                <Command
                    shouldFilter={autoFilter}
                    {...commandProps}
                    className={cn(AUTOCOMPLETE_STYLES.command(), commandClass, commandProps?.className)}
                >
                    {isFetching && typed.text && <ProgressBar size="xs" isIndeterminate aria-label="Loading options" />}
                    <CommandInput
                        ref={search}
                        aria-hidden="true"
                        tabIndex={-1}
                        value={typed.text}
                        onValueChange={typed.write}
                        onBlur={handleBlur}
                        inputContainerClass={HIDDEN_INPUT_CLASS}
                    />
                    <CommandList>
                        {emptyMessage && <CommandEmpty>{emptyMessage}</CommandEmpty>}
                        <CommandGroup>
                            {options.map((option) => (
                                <CommandItem
                                    key={option.value}
                                    value={option.label}
                                    onSelect={() => choose(option)}
                                    leftIcon={
                                        <Check
                                            data-selected={option.value === typed.chosen?.value}
                                            className={cn(AUTOCOMPLETE_STYLES.checkIcon(), checkIconClass)}
                                        />
                                    }
                                >
                                    {option.label}
                                </CommandItem>
                            ))}
                        </CommandGroup>
                    </CommandList>
                </Command>
            </Popover>
        </InputField>
    )
}

/**
 * These keys don't open the list. Shift is among them because it is pressed before Tab to move the
 * focus backwards.
 */
const KEYS_THAT_LEAVE = ["Enter", "Escape", "Shift", "Tab"]

/**
 * Both sides are converted before the substring test. "yo" occurs in both "Tokyo" and "Kyoto", but
 * "oky" just in "Tokyo". Without options, the result is false.
 */
function hasMatch(options: AutocompleteOption[], text: string): boolean {
    return options.some(({ label }) => toComparable(label).includes(toComparable(text)))
}
