/*
 * Renders a dropdown field that pairs a Radix select, which the user operates, with a hidden
 * native `<select>` that carries the name and value for forms. `useInputField` splits the props
 * into the frame's parts and the component's own, and `useFieldValue` holds the shown string that
 * feeds both selects. A choice in the list goes through `change`, which updates the shown value
 * and calls `onValueChange`. The empty string stands for "nothing chosen" outside the list, and
 * the list's placeholder value is translated to it.
 */
import { cva } from "class-variance-authority"
import { Check, ChevronDown, ChevronUp } from "lucide-react"
import { Select as SelectPrimitive } from "radix-ui"
import type { ComponentProps, Ref } from "react"
import { describedByFrame, type FieldFrameProps, labelledByFrame } from "@/ui/fields/field-frame"
import { InputField, useInputField } from "@/ui/fields/input-field"
import { hiddenControlProps, INPUT_STYLES, type InputPartProps } from "@/ui/fields/input-parts"
import type { SelectOption } from "@/ui/fields/select-option"
import { useFieldValue } from "@/ui/fields/use-field-value"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { ENTER } from "@/ui/overlays/panel-motion"
import { usePortalContainer } from "@/ui/overlays/portal-container"
import { swallowTap } from "@/ui/overlays/swallow-tap"

/**
 * The item's left padding of 2rem makes room for the absolutely positioned check icon, which ends
 * at 0.5rem + 1rem = 1.5rem, so change them together. The content is at least as wide as the
 * trigger, but leaves 1rem of the window's width free.
 */
export const SELECT_STYLES = defineStyles({
    root: cva(
        "UI-Select__root cursor-pointer justify-between gap-2 whitespace-nowrap text-left focus-ring data-placeholder:text-muted",
    ),
    chevronIcon: cva("UI-Combobox__chevronIcon size-4 shrink-0 opacity-50"),
    content: cva([
        "UI-Select__content z-select max-h-(--radix-select-content-available-height) min-w-(--radix-select-trigger-width) max-w-[calc(100vw-1rem)] overflow-hidden rounded-xl surface-float fade-in-50",
        ENTER,
    ]),
    scrollButton: cva("UI-Select__scrollButton flex h-[25px] cursor-default items-center justify-center"),
    viewport: cva("UI-Select__viewport max-h-80 p-1"),
    item: cva(
        "UI-Select__item relative flex h-8 cursor-pointer select-none items-center rounded-lg pr-3 pl-8 text-sm outline-none data-disabled:pointer-events-none data-highlighted:bg-subtle-highlight data-disabled:opacity-50",
    ),
    checkIcon: cva("UI-Select__checkIcon absolute left-2 w-4"),
})

/** Value of the placeholder option within the list. Callers receive an empty string instead. */
const PLACEHOLDER_VALUE = "__placeholder__"

/**
 * `children` is left out because the component builds the trigger and the list itself.
 */
export type SelectProps = Omit<
    ComponentProps<"button">,
    keyof FieldFrameProps | keyof InputPartProps | "value" | "defaultValue" | "dir" | "children"
> &
    FieldFrameProps &
    InputPartProps & {
        /**
         * The values must be unique, because they serve as React keys, and not empty, because
         * Radix throws on an item with an empty value. A value equal to `PLACEHOLDER_VALUE` would
         * be reported as an empty string.
         */
        options: SelectOption[]
        value?: string
        defaultValue?: string
        /** Called with an empty string when the placeholder is selected. */
        onValueChange?: (value: string) => void
        onOpenChange?: (open: boolean) => void
        /**
         * Shown in the trigger while the value is empty. Unless the field is required, it is also
         * the first item of the list, so that the user can clear the choice.
         */
        placeholder?: string
        dir?: "ltr" | "rtl"
        /**
         * Applies to the trigger's arrow and to those of both scroll buttons.
         */
        chevronIconClass?: string
        scrollButtonClass?: string
        contentClass?: string
        viewportClass?: string
        itemClass?: string
        checkIconClass?: string
        /**
         * Receives the hidden native select, not the visible button.
         */
        inputRef?: Ref<HTMLSelectElement>
    }

/**
 * Read-only disables the visible trigger but not the native select, so the value still takes part
 * in form submission, whereas `disabled` turns off both. Caller attributes are spread after the id
 * and the ARIA attributes and can replace them.
 */
export function Select(props: SelectProps) {
    const { own, frame, row, look } = useInputField(props)
    const {
        options,
        value,
        defaultValue,
        onValueChange,
        onOpenChange,
        placeholder,
        dir,
        className,
        chevronIconClass,
        scrollButtonClass,
        contentClass,
        viewportClass,
        itemClass,
        checkIconClass,
        inputRef,
        ...attributes
    } = own
    // With `value` "a", choosing "b" shows "b" at once, even if the caller keeps passing "a".
    // Passing "c" later shows "c", and passing undefined later shows the placeholder rather than
    // `defaultValue`. The fallback to an empty string keeps both selects controlled.
    const [shown = "", change] = useFieldValue(value, defaultValue, onValueChange)
    const itemClasses = cn(SELECT_STYLES.item(), itemClass)

    // `usePortalContainer` is a hook called inside this JSX, so an early return above would change
    // the order of hooks. Choosing the placeholder item turns "__placeholder__" into an empty
    // string, which matches the native select's blank option. Without that option, the native
    // select couldn't represent an empty value.
    return (
        <InputField frame={frame} row={row}>
            <SelectPrimitive.Root
                value={shown}
                onValueChange={(chosen) => change(chosen === PLACEHOLDER_VALUE ? "" : chosen)}
                onOpenChange={onOpenChange}
                dir={dir}
                disabled={frame.disabled || frame.readonly}
            >
                <SelectPrimitive.Trigger
                    id={frame.id}
                    aria-label={frame.name || "Select"}
                    aria-required={frame.required}
                    {...labelledByFrame(frame)}
                    {...describedByFrame(frame)}
                    {...attributes}
                    className={cn(INPUT_STYLES.root(look), SELECT_STYLES.root(), className)}
                >
                    <span className="min-w-0 truncate">
                        <SelectPrimitive.Value placeholder={placeholder} />
                    </span>
                    {!look.hasRightIcon && (
                        <ChevronDown className={cn(SELECT_STYLES.chevronIcon(), chevronIconClass)} />
                    )}
                </SelectPrimitive.Trigger>
                <SelectPrimitive.Portal container={usePortalContainer()}>
                    <SelectPrimitive.Content
                        position="popper"
                        sideOffset={4}
                        onPointerDownOutside={swallowTap}
                        className={cn(SELECT_STYLES.content(), contentClass)}
                    >
                        <SelectPrimitive.ScrollUpButton className={cn(SELECT_STYLES.scrollButton(), scrollButtonClass)}>
                            <ChevronUp className={cn(SELECT_STYLES.chevronIcon(), chevronIconClass)} />
                        </SelectPrimitive.ScrollUpButton>
                        <SelectPrimitive.Viewport className={cn(SELECT_STYLES.viewport(), viewportClass)}>
                            {placeholder && !frame.required && (
                                <SelectPrimitive.Item value={PLACEHOLDER_VALUE} className={itemClasses}>
                                    <SelectPrimitive.ItemText>{placeholder}</SelectPrimitive.ItemText>
                                </SelectPrimitive.Item>
                            )}
                            {options.map((option) => (
                                <SelectPrimitive.Item
                                    key={option.value}
                                    value={option.value}
                                    disabled={option.disabled}
                                    className={itemClasses}
                                >
                                    <span className="truncate">
                                        <SelectPrimitive.ItemText>{option.label}</SelectPrimitive.ItemText>
                                    </span>
                                    <SelectPrimitive.ItemIndicator asChild>
                                        <Check className={cn(SELECT_STYLES.checkIcon(), checkIconClass)} />
                                    </SelectPrimitive.ItemIndicator>
                                </SelectPrimitive.Item>
                            ))}
                        </SelectPrimitive.Viewport>
                        <SelectPrimitive.ScrollDownButton
                            className={cn(SELECT_STYLES.scrollButton(), scrollButtonClass)}
                        >
                            <ChevronDown className={cn(SELECT_STYLES.chevronIcon(), chevronIconClass)} />
                        </SelectPrimitive.ScrollDownButton>
                    </SelectPrimitive.Content>
                </SelectPrimitive.Portal>
            </SelectPrimitive.Root>
            <select
                {...hiddenControlProps(frame.id)}
                ref={inputRef}
                name={frame.name}
                required={frame.required}
                disabled={frame.disabled}
                value={shown}
            >
                <option value="" />
                {options.map((option) => (
                    <option key={option.value} value={option.value} disabled={option.disabled} />
                ))}
            </select>
        </InputField>
    )
}
