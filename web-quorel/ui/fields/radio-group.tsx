import { cva } from "class-variance-authority"
import { RadioGroup as RadioGroupPrimitive } from "radix-ui"
import { type ReactNode, type Ref, useId } from "react"
import { CHOICE_LOOK } from "@/ui/fields/choice-look"
import {
    BasicField,
    describedByFrame,
    type FieldFrameProps,
    labelledByFrame,
    splitFieldFrameProps,
} from "@/ui/fields/field-frame"
import { hiddenControlProps } from "@/ui/fields/input-parts"
import type { SelectOption } from "@/ui/fields/select-option"
import { useFieldValue } from "@/ui/fields/use-field-value"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

const RADIO_GROUP_STYLES = defineStyles({
    root: cva("UI-RadioGroup__root"),
    itemContainer: cva(["UI-RadioGroup__itemContainer gap-2", CHOICE_LOOK.row]),
    item: cva(["UI-RadioGroup__item rounded-full data-[state=checked]:border-transparent", CHOICE_LOOK.mark], {
        variants: { size: CHOICE_LOOK.markSize },
        defaultVariants: { size: "md" },
    }),
    itemIndicator: cva("UI-RadioGroup__itemIndicator flex items-center justify-center"),
    itemCheckIcon: cva("UI-RadioGroup__itemCheckIcon", {
        variants: { size: { sm: "size-4", md: "size-4", lg: "size-5" } },
        defaultVariants: { size: "md" },
    }),
    itemLabel: cva(["UI-Checkbox_itemLabel", CHOICE_LOOK.text], {
        variants: { size: { sm: "leading-4", md: "text-sm leading-5", lg: "text-base leading-6" } },
        defaultVariants: { size: "md" },
    }),
})

export type RadioGroupProps = FieldFrameProps & {
    /** Accessible name for a group without a visible label. */
    "aria-label"?: string
    options: SelectOption[]
    value?: string
    defaultValue?: string
    onValueChange?: (value: string) => void
    size?: "sm" | "md" | "lg"
    className?: string
    stackClass?: string
    itemClass?: string
    itemIndicatorClass?: string
    itemLabelClass?: string
    itemContainerClass?: string
    /** Replaces the dot of the selected option. */
    itemCheckIcon?: ReactNode
    itemCheckIconClass?: string
    inputRef?: Ref<HTMLInputElement>
    /** Receives the radio button of the last option, not the group. */
    ref?: Ref<HTMLButtonElement>
}

export function RadioGroup(props: RadioGroupProps) {
    const [own, frame] = splitFieldFrameProps(props, useId())
    const { options, value, defaultValue, onValueChange, size, itemCheckIcon, inputRef, ref } = own
    const [chosen = "", change] = useFieldValue(value, defaultValue, onValueChange)
    const itemId = (option?: SelectOption) => `${frame.id}${option?.value ?? ""}`
    const hasError = Boolean(frame.error)

    return (
        <BasicField {...frame}>
            <RadioGroupPrimitive.Root
                value={chosen}
                onValueChange={change}
                disabled={frame.disabled || frame.readonly}
                data-error={hasError}
                data-disabled={frame.disabled}
                data-readonly={frame.readonly}
                aria-readonly={frame.readonly}
                aria-required={frame.required}
                aria-label={own["aria-label"]}
                {...labelledByFrame(frame)}
                {...describedByFrame(frame)}
                className={cn(RADIO_GROUP_STYLES.root(), own.className)}
            >
                <div className={cn("UI-RadioGroup__stack space-y-1", own.stackClass)}>
                    {options.map((option, index) => {
                        const id = itemId(option)
                        const labelId = `${frame.id}-option-${index}`
                        const state = {
                            "data-error": hasError,
                            "data-disabled": frame.disabled || Boolean(option.disabled),
                            "data-readonly": frame.readonly || Boolean(option.readonly),
                        }
                        const checkedState = option.value === chosen ? "checked" : "unchecked"
                        return (
                            <label
                                key={option.value}
                                htmlFor={id}
                                {...state}
                                data-state={checkedState}
                                className={cn(RADIO_GROUP_STYLES.itemContainer(), own.itemContainerClass)}
                            >
                                <RadioGroupPrimitive.Item
                                    ref={index === options.length - 1 ? ref : undefined}
                                    id={id}
                                    value={option.value}
                                    disabled={state["data-disabled"] || state["data-readonly"]}
                                    {...state}
                                    // Screen readers would otherwise announce the name twice, because two nested labels
                                    // point to this element.
                                    aria-labelledby={labelId}
                                    className={cn(RADIO_GROUP_STYLES.item({ size }), own.itemClass)}
                                >
                                    <RadioGroupPrimitive.Indicator
                                        className={cn(RADIO_GROUP_STYLES.itemIndicator(), own.itemIndicatorClass)}
                                    >
                                        {itemCheckIcon ?? (
                                            <Dot
                                                className={cn(
                                                    RADIO_GROUP_STYLES.itemCheckIcon({ size }),
                                                    own.itemCheckIconClass,
                                                )}
                                            />
                                        )}
                                    </RadioGroupPrimitive.Indicator>
                                </RadioGroupPrimitive.Item>
                                <label
                                    id={labelId}
                                    htmlFor={id}
                                    aria-disabled={option.disabled}
                                    {...state}
                                    data-state={checkedState}
                                    className={cn(RADIO_GROUP_STYLES.itemLabel({ size }), own.itemLabelClass)}
                                >
                                    {option.label ?? option.value}
                                </label>
                            </label>
                        )
                    })}
                </div>
            </RadioGroupPrimitive.Root>
            <input
                {...hiddenControlProps(itemId(options.at(-1)))}
                ref={inputRef}
                type="radio"
                name={frame.name}
                value={chosen}
                checked={chosen !== ""}
                required={frame.required}
            />
        </BasicField>
    )
}

function Dot({ className }: { className: string }) {
    return (
        <svg viewBox="0 0 16 16" fill="currentColor" aria-hidden="true" className={className}>
            <circle cx={8} cy={8} r={4} />
        </svg>
    )
}
