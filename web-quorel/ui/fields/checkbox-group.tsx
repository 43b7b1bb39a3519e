/*
 * Shows a list of checkboxes as one form field whose value is the list of ticked options.
 * `useTickedValues` holds that list, each checkbox reports to `change`, and `change` stores the
 * new list before telling the caller. A text input with a hidden-input class mirrors the list as
 * JSON, so that the group takes part in a form under a single name.
 */
import { type Ref, useId, useState } from "react"
import { Checkbox, CheckboxGroupContext, type CheckboxSize, type CheckedState } from "@/ui/fields/checkbox"
import { BasicField, type FieldFrameProps, labelledByFrame, splitFieldFrameProps } from "@/ui/fields/field-frame"
import { HIDDEN_INPUT_CLASS } from "@/ui/fields/input-parts"
import type { SelectOption } from "@/ui/fields/select-option"
import { cn } from "@/ui/foundation/class-names"

export type CheckboxGroupProps = FieldFrameProps & {
    /**
     * Values must be distinct, because they serve as React keys and as the identity of an option
     * in the list.
     */
    options: SelectOption[]
    value?: string[]
    /**
     * Used on the first render only, and only if `value` is undefined.
     */
    defaultValue?: string[]
    /** Called with the checked values, in the order in which they were checked. */
    onValueChange?: (value: string[]) => void
    /**
     * Reaches the checkboxes through the context, not as a prop.
     */
    size?: CheckboxSize
    stackClass?: string
    itemClass?: string
    itemLabelClass?: string
    itemContainerClass?: string
    itemCheckIconClass?: string
    /**
     * Refers to the input that holds the JSON, not to a checkbox or the fieldset.
     */
    ref?: Ref<HTMLInputElement>
}

export function CheckboxGroup(props: CheckboxGroupProps) {
    // The frame part goes to the surrounding field, but its `disabled` and `readonly` also apply
    // to each checkbox, in addition to the option's own.
    const [own, frame] = splitFieldFrameProps(props, useId())
    const { options, value, defaultValue = [], onValueChange, size, ref } = own
    const [ticked, setTicked] = useTickedValues(value, defaultValue)

    function change(option: string, state: CheckedState) {
        // An option is either in the list or not, so the mixed state changes nothing.
        if (state === "indeterminate") return
        const others = ticked.filter((other) => other !== option)
        // Ticking appends, and ticking an option already in the list leaves it as it is, so there
        // are no duplicates. Unticking "a" in ["a", "b"] gives ["b"], and ticking it again gives
        // ["b", "a"].
        const next = !state ? others : ticked.includes(option) ? ticked : [...ticked, option]
        setTicked(next)
        onValueChange?.(next)
    }

    return (
        <CheckboxGroupContext value={{ group_size: size }}>
            <BasicField {...frame}>
                <fieldset
                    {...labelledByFrame(frame)}
                    className={cn("UI-CheckboxGroup__stack min-w-0 space-y-1", own.stackClass)}
                >
                    {options.map((option) => (
                        <Checkbox
                            key={option.value}
                            label={option.label}
                            value={ticked.includes(option.value)}
                            onValueChange={(state) => change(option.value, state)}
                            error={frame.error}
                            hideError
                            disabled={frame.disabled || option.disabled}
                            readonly={frame.readonly || option.readonly}
                            tabIndex={0}
                            className={own.itemClass}
                            labelClass={own.itemLabelClass}
                            containerClass={own.itemContainerClass}
                            checkIconClass={own.itemCheckIconClass}
                        />
                    ))}
                </fieldset>
                <input
                    ref={ref}
                    type="text"
                    id={frame.name}
                    name={frame.name}
                    value={frame.required && ticked.length === 0 ? "" : JSON.stringify(ticked)}
                    required={frame.required}
                    onChange={() => {}}
                    // Browsers focus this input if the form is invalid, so pass the focus on to the first checkbox.
                    onFocus={({ currentTarget }) =>
                        currentTarget.parentElement?.querySelector<HTMLElement>("[role=checkbox]")?.focus()
                    }
                    aria-hidden
                    tabIndex={-1}
                    className={HIDDEN_INPUT_CLASS}
                />
            </BasicField>
        </CheckboxGroupContext>
    )
}

/** Returns the checked values. The user's changes remain until the caller passes a list with different values. */
function useTickedValues(value: string[] | undefined, defaultValue: string[]) {
    // Compared as text, because callers often pass a new array with the same values on each
    // render. The order counts as a difference. Without `value`, this stays undefined and the
    // state is never replaced.
    const given = value && JSON.stringify(value)
    // Keeps the ticked values together with the `value` they were based on, so that a later change
    // of `value` can be noticed.
    const [state, setState] = useState({ given, ticked: value ?? defaultValue })
    // With `value` ["a"], ticking "b" stores ["a", "b"] under the text of ["a"]. Another render
    // with ["a"] keeps both ticks, while one with ["c"] replaces them. If `value` becomes
    // undefined, the current ticks stay.
    const current = state.given === given ? state : { given, ticked: value ?? state.ticked }
    // Setting state while rendering makes React render again at once, before the children. The
    // condition is needed to end this: the next pass finds equal texts and leaves the state alone.
    if (current !== state) setState(current)
    // Stores the user's change with the current `given`, so the next render doesn't mistake it for
    // outdated state.
    return [current.ticked, (ticked: string[]) => setState({ given, ticked })] as const
}
