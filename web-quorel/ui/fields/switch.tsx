/*
 * Renders an on/off field: a Radix switch that the user operates and a hidden checkbox that
 * represents it in forms. `splitFieldFrameProps` separates the frame's props from the rest, and
 * `useFieldValue` keeps one boolean that drives both controls. A toggle goes from Radix through
 * `change`, which stores the new state and calls `onValueChange`. The label is laid out next to
 * the switch, with an optional info button that opens further help.
 */
import { cva } from "class-variance-authority"
import { Info } from "lucide-react"
import { Switch as SwitchPrimitive } from "radix-ui"
import { type ComponentProps, type ReactNode, type Ref, useId } from "react"
import { BasicField, describedByFrame, type FieldFrameProps, splitFieldFrameProps } from "@/ui/fields/field-frame"
import { hiddenControlProps } from "@/ui/fields/input-parts"
import { useFieldValue } from "@/ui/fields/use-field-value"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { Popover } from "@/ui/overlays/popover"

/**
 * The thumb's travel depends on the root's width, so change these sizes together. For `md`, the
 * root is 2.25rem wide and the 1rem thumb moves from 0.15rem to 1.05rem. It then ends at 2.05rem,
 * which leaves 0.2rem on the right. `flex-row-reverse` puts the switch last visually, while it
 * stays first in the DOM and in the tab order.
 */
const SWITCH_STYLES = defineStyles({
    root: cva(
        "UI-Switch__root inline-flex shrink-0 cursor-pointer items-center rounded-full bg-white/14 transition-colors focus-ring hover:bg-white/20 disabled:cursor-not-allowed data-[disabled=true]:opacity-50 data-[error=true]:inset-ring data-[error=true]:inset-ring-red-400 data-[state=checked]:bg-brand-500",
        {
            variants: { size: { sm: "h-[1.02rem] w-8", md: "h-[1.3rem] w-9", lg: "h-7 w-14" } },
            defaultVariants: { size: "md" },
        },
    ),
    thumb: cva(
        "UI-Switch__thumb pointer-events-none block translate-x-[0.15rem] rounded-full bg-white/50 shadow-sm motion-safe:transition data-[state=checked]:bg-white",
        {
            variants: {
                size: {
                    sm: "size-3 data-[state=checked]:translate-x-[1.05rem]",
                    md: "size-4 data-[state=checked]:translate-x-[1.05rem]",
                    lg: "size-5 data-[state=checked]:translate-x-[1.9rem]",
                },
            },
            defaultVariants: { size: "md" },
        },
    ),
    container: cva("UI-Switch__container flex items-center gap-2", {
        variants: { side: { left: "w-fit", right: "w-full flex-row-reverse" } },
        defaultVariants: { side: "left" },
    }),
    label: cva(
        "UI-Switch__label wrap-anywhere min-w-0 cursor-pointer select-none text-sm data-[disabled=true]:text-muted",
        {
            variants: { side: { left: "font-normal", right: "font-semibold" } },
            defaultVariants: { side: "left" },
        },
    ),
})

export type SwitchProps = Omit<
    ComponentProps<"button">,
    keyof FieldFrameProps | "value" | "defaultValue" | "children"
> &
    FieldFrameProps & {
        /**
         * Undefined leaves the state to the component, and also lets the hidden checkbox enforce
         * `required`.
         */
        value?: boolean
        defaultValue?: boolean
        onValueChange?: (value: boolean) => void
        size?: "sm" | "md" | "lg"
        /** If "right", the switch is at the end of a full-width row that starts with the label. */
        side?: "left" | "right"
        /** Shown in a popover that opens from an info button next to the label. */
        moreHelp?: ReactNode
        icon?: ReactNode
        thumbClass?: string
        labelClass?: string
        containerClass?: string
        /**
         * Receives the hidden checkbox, not the visible switch button.
         */
        inputRef?: Ref<HTMLInputElement>
    }

export function Switch(props: SwitchProps) {
    // `label` is taken out of the frame's props so that `BasicField` doesn't receive it. It is
    // rendered below instead, tied to the switch by the frame's id.
    const [own, { label, ...frame }] = splitFieldFrameProps(props, useId())
    const {
        value,
        defaultValue,
        onValueChange,
        size,
        side = "left",
        moreHelp,
        icon,
        className,
        thumbClass,
        labelClass,
        containerClass,
        inputRef,
        ...attributes
    } = own
    // An undefined value counts as off. A toggle shows at once and stays until a different `value`
    // arrives, even if the caller doesn't hand the change back.
    const [isOn = false, change] = useFieldValue(value, defaultValue, onValueChange)

    // Unchecked checkboxes are left out of form data, so an optional switch keeps the checkbox
    // checked and tells the states apart by "on" and "off". A required one is checked just while
    // it is on: if it is off and uncontrolled, the checkbox is unchecked and required, which fails
    // native validation. Read-only disables the switch too, but `data-disabled` follows `disabled`
    // alone, so a read-only switch isn't dimmed.
    return (
        <BasicField {...frame} className={side === "right" ? "group/switch py-0.5" : "w-fit"}>
            <div className={cn(SWITCH_STYLES.container({ side }), containerClass)}>
                <SwitchPrimitive.Root
                    id={frame.id}
                    checked={isOn}
                    onCheckedChange={change}
                    disabled={frame.disabled || frame.readonly}
                    data-disabled={frame.disabled}
                    data-readonly={frame.readonly}
                    data-error={Boolean(frame.error)}
                    aria-required={frame.required}
                    {...describedByFrame(frame)}
                    {...attributes}
                    className={cn(SWITCH_STYLES.root({ size }), className)}
                >
                    <SwitchPrimitive.Thumb className={cn(SWITCH_STYLES.thumb({ size }), thumbClass)} />
                </SwitchPrimitive.Root>
                <span className="grow" />
                {label && (
                    <div className="flex min-w-0 items-center gap-1">
                        <label
                            htmlFor={frame.id}
                            data-disabled={frame.disabled}
                            className={cn(SWITCH_STYLES.label({ side }), labelClass)}
                        >
                            {label}
                        </label>
                        {moreHelp && <MoreHelp>{moreHelp}</MoreHelp>}
                    </div>
                )}
                {icon && (
                    <span className="shrink-0 text-muted text-xl transition group-hover/switch:text-foreground motion-safe:group-hover/switch:-rotate-12">
                        {icon}
                    </span>
                )}
                <input
                    {...hiddenControlProps(frame.id)}
                    ref={inputRef}
                    type="checkbox"
                    name={frame.name}
                    value={isOn ? "on" : "off"}
                    checked={isOn || !frame.required}
                    required={frame.required && value === undefined}
                />
            </div>
        </BasicField>
    )
}

/**
 * Rendered beside the label rather than inside it, so that a click on the button doesn't toggle
 * the switch. `type="button"` keeps it from submitting a surrounding form.
 */
function MoreHelp({ children }: { children: ReactNode }) {
    return (
        <Popover
            className="text-sm"
            trigger={
                <button
                    type="button"
                    aria-label="More help"
                    className="shrink-0 cursor-pointer rounded-full p-0.5 opacity-45 transition-opacity focus-ring hover:opacity-90 focus-visible:opacity-90"
                >
                    <Info className="size-4" />
                </button>
            }
        >
            {children}
        </Popover>
    )
}
