/*
 * Draws a checkbox with three states in a field frame, next to its label. The state from
 * `useFieldValue` drives two elements: a visible Radix button, which takes the clicks, and a
 * hidden input, which carries the state into the form. The id of the frame ties the labels to the
 * button. A surrounding `CheckboxGroupContext` can replace the size.
 */
import { cva } from "class-variance-authority"
import { Check, Minus } from "lucide-react"
import { Checkbox as CheckboxPrimitive } from "radix-ui"
import { type ComponentProps, createContext, type Ref, useContext, useId } from "react"
import { CHOICE_LOOK } from "@/ui/fields/choice-look"
import {
    BasicField,
    describedByFrame,
    type FieldFrameProps,
    labelId,
    splitFieldFrameProps,
} from "@/ui/fields/field-frame"
import { hiddenControlProps } from "@/ui/fields/input-parts"
import { useFieldValue } from "@/ui/fields/use-field-value"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

/**
 * One size is passed to root, checkIcon and label, so their variants need the same keys. The red
 * error border in `CHOICE_LOOK.mark` is marked as important and therefore wins over the border
 * colours set here.
 */
const CHECKBOX_STYLES = defineStyles({
    container: cva(["UI-Checkbox__container gap-2.5", CHOICE_LOOK.row]),
    root: cva(
        [
            "UI-Checkbox__root rounded-sm data-[state=checked]:border-brand-500 data-[state=indeterminate]:border-transparent data-[state=indeterminate]:bg-gray-500",
            CHOICE_LOOK.mark,
        ],
        { variants: { size: CHOICE_LOOK.markSize }, defaultVariants: { size: "md" } },
    ),
    indicator: cva("UI-Checkbox__indicator flex size-full items-center justify-center"),
    checkIcon: cva("UI-Checkbox__checkIcon stroke-3", {
        variants: { size: { sm: "size-3", md: "size-4", lg: "size-5" } },
        defaultVariants: { size: "md" },
    }),
    label: cva(["UI-Checkbox_label", CHOICE_LOOK.text], {
        variants: { size: { sm: "text-[0.8125rem] leading-4", md: "text-sm leading-5", lg: "text-base leading-6" } },
        defaultVariants: { size: "md" },
    }),
})

export type CheckboxSize = "sm" | "md" | "lg"
/**
 * "indeterminate" is a truthy string, so code that means fully checked has to compare with `true`.
 */
export type CheckedState = boolean | "indeterminate"

/** Overrides the size of the checkboxes in a group. */
export const CheckboxGroupContext = createContext<{ group_size?: CheckboxSize }>({})

export type CheckboxProps = Omit<
    ComponentProps<"button">,
    keyof FieldFrameProps | "value" | "defaultValue" | "children"
> &
    FieldFrameProps & {
        value?: CheckedState
        defaultValue?: CheckedState
        onValueChange?: (value: CheckedState) => void
        size?: CheckboxSize
        /** Hides the error text. The checkbox is still outlined in red. */
        hideError?: boolean
        containerClass?: string
        labelClass?: string
        indicatorClass?: string
        checkIconClass?: string
        /**
         * Points to the hidden input, not to the visible button.
         */
        inputRef?: Ref<HTMLInputElement>
    }

export function Checkbox(props: CheckboxProps) {
    // `label` is kept out of `frame`, so `BasicField` doesn't receive it and the text is rendered
    // beside the box instead.
    const [own, { label, ...frame }] = splitFieldFrameProps(props, useId())
    const {
        value,
        defaultValue,
        onValueChange,
        size: ownSize,
        hideError = false,
        className,
        containerClass,
        labelClass,
        indicatorClass,
        checkIconClass,
        inputRef,
        ...attributes
    } = own
    // The group's size wins over the checkbox's own. If both are undefined, the `md` default of
    // the styles applies.
    const size = useContext(CheckboxGroupContext).group_size ?? ownSize
    const [checked = false, change] = useFieldValue(value, defaultValue, onValueChange)
    // Drops the error from the frame and the description, while `data-error` still reads
    // `frame.error` and keeps the outline.
    const shownFrame = hideError ? { ...frame, error: undefined } : frame
    // `Check` is also picked for an unchecked box, but the Radix indicator doesn't render its
    // content in that state.
    const Mark = checked === "indeterminate" ? Minus : Check

    // An optional checkbox keeps its hidden input ticked, so that the form gets "off" for false,
    // where an unticked native checkbox would send nothing. With `required`, the input is ticked
    // just for `true`, so an unchecked or indeterminate box isn't sent. The browser enforces
    // `required` here as long as `value` is undefined.
    return (
        <BasicField {...shownFrame}>
            <label htmlFor={frame.id} className={cn(CHECKBOX_STYLES.container(), containerClass)}>
                <CheckboxPrimitive.Root
                    id={frame.id}
                    checked={checked}
                    onCheckedChange={change}
                    disabled={frame.disabled || frame.readonly}
                    data-error={Boolean(frame.error)}
                    data-disabled={frame.disabled}
                    data-readonly={frame.readonly}
                    aria-readonly={frame.readonly}
                    aria-required={frame.required}
                    // Screen readers would otherwise announce the name twice, because two nested labels point to this
                    // element.
                    aria-labelledby={label ? labelId(frame.id) : undefined}
                    {...describedByFrame(shownFrame)}
                    {...attributes}
                    className={cn(CHECKBOX_STYLES.root({ size }), className)}
                >
                    <CheckboxPrimitive.Indicator className={cn(CHECKBOX_STYLES.indicator(), indicatorClass)}>
                        <Mark className={cn(CHECKBOX_STYLES.checkIcon({ size }), checkIconClass)} />
                    </CheckboxPrimitive.Indicator>
                </CheckboxPrimitive.Root>
                {label && (
                    <label
                        id={labelId(frame.id)}
                        htmlFor={frame.id}
                        data-disabled={frame.disabled}
                        data-checked={checked === true}
                        className={cn(CHECKBOX_STYLES.label({ size }), labelClass)}
                    >
                        {label}
                    </label>
                )}
                <input
                    {...hiddenControlProps(frame.id)}
                    ref={inputRef}
                    type="checkbox"
                    name={frame.name}
                    value={checked === "indeterminate" ? checked : checked ? "on" : "off"}
                    checked={checked === true || !frame.required}
                    required={frame.required && value === undefined}
                />
            </label>
        </BasicField>
    )
}
