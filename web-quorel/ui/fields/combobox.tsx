/*
 * Lets the user choose one or several options from a searchable list in a popover. A pick in
 * `ComboboxMenu` goes through `toggle`, while a click on a remove mark goes straight to `change`,
 * which stores the new list and reports it to the caller. The trigger, the menu and a hidden input
 * for the form are drawn from the same `values`, so they agree. Single mode uses a list too, which
 * holds at most one entry after a pick.
 */
import { cva } from "class-variance-authority"
import { ChevronsUpDown, X } from "lucide-react"
import { type ComponentProps, type MouseEvent, type ReactNode, type Ref, useState } from "react"
import { ComboboxMenu, textOf } from "@/ui/fields/combobox-menu"
import { describedByFrame, type FieldFrameProps, labelledByFrame } from "@/ui/fields/field-frame"
import { InputField, useInputField } from "@/ui/fields/input-field"
import { hiddenControlProps, INPUT_STYLES, type InputPartProps } from "@/ui/fields/input-parts"
import type { SelectOption } from "@/ui/fields/select-option"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import type { CommandProps } from "@/ui/overlays/command-menu"
import { Popover } from "@/ui/overlays/popover"

/**
 * `removeItemButton` serves both the clear mark of a single value and the marks in the badges. The
 * popover takes its width from a variable that Radix sets to the width of the trigger.
 */
const COMBOBOX_STYLES = defineStyles({
    root: cva("UI-Combobox__root h-auto cursor-pointer justify-between gap-2 py-1 text-left focus-ring", {
        variants: { size: { sm: "min-h-8 py-0.75 text-sm", md: "min-h-10", lg: "min-h-12 text-[0.9375rem]" } },
        defaultVariants: { size: "md" },
    }),
    // A flex container, so that the list of options shrinks in low windows instead of being cut off.
    popover: cva("UI-Combobox__popover flex w-(--radix-popover-trigger-width) flex-col overflow-hidden rounded-xl p-0"),
    inputValuesContainer: cva(
        "UI-Combobox__inputValuesContainer flex min-w-0 grow flex-wrap items-center gap-2 overflow-hidden",
    ),
    item: cva(
        "UI-Combobox__item flex max-w-96 items-center gap-1 overflow-hidden rounded-sm bg-gray-700 py-0.5 pr-1 pl-2 text-sm",
    ),
    placeholder: cva("UI-Combobox__placeholder truncate text-muted text-sm"),
    chevronIcon: cva("UI-Combobox__chevronIcon size-4 shrink-0 opacity-50"),
    removeItemButton: cva(
        "UI-Badge__removeItemButton shrink-0 cursor-pointer text-lg text-muted-highlight leading-none hover:opacity-60",
    ),
})

export type ComboboxProps = Omit<
    ComponentProps<"button">,
    keyof FieldFrameProps | keyof InputPartProps | "value" | "defaultValue" | "children"
> &
    FieldFrameProps &
    InputPartProps & {
        options: SelectOption[]
        /**
         * While this is set, it decides what is shown, so the caller has to pass back the list
         * from `onValueChange` for a pick to become visible.
         */
        value?: string[]
        /**
         * Read on the first render. Later changes have no effect.
         */
        defaultValue?: string[]
        /**
         * Receives the whole new list, not the option that changed. Clearing reports an empty
         * list.
         */
        onValueChange?: (value: string[]) => void
        /** Called with the search text on each keystroke. */
        onTextChange?: (text: string) => void
        multiple?: boolean
        /**
         * Estimated height of an option in pixels, used until the option has been rendered. Set this for options with
         * several lines.
         */
        optionHeight?: number
        /**
         * Shown in the empty trigger and in the search field. It also names the popover if there
         * is neither a label nor an `aria-label`.
         */
        placeholder?: string
        emptyMessage?: ReactNode
        commandProps?: CommandProps
        popoverClass?: string
        itemClass?: string
        placeholderClass?: string
        inputValuesContainerClass?: string
        chevronIconClass?: string
        removeItemButtonClass?: string
        checkIconClass?: string
        inputRef?: Ref<HTMLInputElement>
    }

export function Combobox(props: ComboboxProps) {
    const { own, frame, row, look } = useInputField(props)
    const {
        options,
        value,
        defaultValue = [],
        onValueChange,
        onTextChange,
        multiple = false,
        optionHeight,
        placeholder,
        emptyMessage,
        commandProps,
        className,
        popoverClass,
        itemClass,
        placeholderClass,
        inputValuesContainerClass,
        chevronIconClass,
        removeItemButtonClass,
        checkIconClass,
        inputRef,
        ...attributes
    } = own
    const [isOpen, setIsOpen] = useState(false)
    // Updated on every change, even while the caller passes `value`. If `value` becomes undefined
    // later, the latest change shows up.
    const [ownValues, setOwnValues] = useState(defaultValue)
    const values = value ?? ownValues
    // Filtering `options` gives their order rather than the order of selection: with the values
    // "2", "1", option "1" comes first if it is listed first. A value without a matching option
    // isn't shown, but it stays in `values` and in the form.
    const chosen = options.filter((option) => values.includes(option.value))
    const [firstChosen] = chosen
    const removeClass = cn(COMBOBOX_STYLES.removeItemButton(), removeItemButtonClass)

    function change(next: string[]) {
        setOwnValues(next)
        onValueChange?.(next)
    }

    function toggle(option: string) {
        // Taking the option out also tells whether it was chosen. With ["2"], a pick of "2" leaves
        // an empty list, which is shorter, so it was chosen. A pick of "1" leaves the length at 1,
        // so it is new.
        const others = values.filter((other) => other !== option)
        const wasChosen = others.length < values.length
        // Returns before the list is closed, so that several options can be picked in a row. New
        // values go to the end, which gives the order of selection.
        if (multiple) return change(wasChosen ? others : [...values, option])
        // A new pick replaces the old one, and a second pick of the same option clears it.
        change(wasChosen ? [] : [option])
        setIsOpen(false)
    }

    // The hidden input sends the values as JSON, such as ["2","1"]. An empty optional list is sent
    // as [], but with `required` it becomes an empty string, because the browser would accept the
    // text [] as filled in. `attributes` follow the button's built-in props and override them,
    // except for `className`, which is merged.
    return (
        <InputField frame={frame} row={row}>
            <Popover
                // By default, a popover uses the text of its trigger as its accessible name. This doesn't work for a
                // trigger with the role `combobox`, so set the name here.
                {...(frame.label ? labelledByFrame(frame) : { "aria-label": attributes["aria-label"] ?? placeholder })}
                open={isOpen}
                onOpenChange={setIsOpen}
                // Otherwise, each new line of values would move the list.
                staysInPlace={multiple}
                // Let the search field receive the focus. By default, a popover leaves it on the trigger.
                onOpenAutoFocus={() => {}}
                className={cn(COMBOBOX_STYLES.popover(), popoverClass)}
                trigger={
                    <button
                        type="button"
                        id={frame.id}
                        role="combobox"
                        aria-expanded={isOpen}
                        aria-required={frame.required}
                        disabled={frame.disabled || frame.readonly}
                        {...describedByFrame(frame)}
                        {...attributes}
                        className={cn(INPUT_STYLES.root(look), COMBOBOX_STYLES.root({ size: look.size }), className)}
                    >
                        <span className={cn(COMBOBOX_STYLES.inputValuesContainer(), inputValuesContainerClass)}>
                            {!firstChosen && (
                                <span className={cn(COMBOBOX_STYLES.placeholder(), placeholderClass)}>
                                    {placeholder}
                                </span>
                            )}
                            {firstChosen && !multiple && firstChosen.label}
                            {multiple &&
                                chosen.map((option) => (
                                    <span key={option.value} className={cn(COMBOBOX_STYLES.item(), itemClass)}>
                                        <span className="truncate">{textOf(option)}</span>
                                        <RemoveMark
                                            className={cn("rounded-full", removeClass)}
                                            onRemove={() => change(values.filter((other) => other !== option.value))}
                                        >
                                            <X className="size-3.5" />
                                        </RemoveMark>
                                    </span>
                                ))}
                        </span>
                        {firstChosen && !multiple && (
                            <RemoveMark
                                className={removeClass}
                                onRemove={() => {
                                    change([])
                                    // `RemoveMark` keeps the click from the trigger, so an open
                                    // list has to be closed here.
                                    setIsOpen(false)
                                }}
                            >
                                ✕
                            </RemoveMark>
                        )}
                        <ChevronsUpDown className={cn(COMBOBOX_STYLES.chevronIcon(), chevronIconClass)} />
                    </button>
                }
            >
                <ComboboxMenu
                    options={options}
                    values={values}
                    optionHeight={optionHeight}
                    onPick={toggle}
                    onTextChange={onTextChange}
                    placeholder={placeholder}
                    emptyMessage={emptyMessage}
                    checkIconClass={checkIconClass}
                    commandProps={commandProps}
                />
            </Popover>
            <input
                {...hiddenControlProps(frame.id)}
                ref={inputRef}
                type="text"
                name={frame.name}
                value={frame.required && values.length === 0 ? "" : JSON.stringify(values)}
                required={frame.required}
            />
        </InputField>
    )
}

interface RemoveMarkProps {
    className: string
    onRemove: () => void
    children: ReactNode
}

/**
 * Removes a value without opening the combobox. Only for the pointer, because keyboard users can deselect the option in
 * the list.
 */
function RemoveMark({ className, onRemove, children }: RemoveMarkProps) {
    function remove(event: MouseEvent) {
        // The mark is inside the trigger button, where the click would otherwise bubble up and
        // toggle the popover.
        event.stopPropagation()
        onRemove()
    }
    // A span, because HTML doesn't allow a button inside a button. Hiding it from screen readers
    // keeps the mark out of the trigger's content for them.
    return (
        <span aria-hidden="true" onClick={remove} className={className}>
            {children}
        </span>
    )
}
