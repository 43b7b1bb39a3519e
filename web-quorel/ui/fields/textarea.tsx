/*
 * Renders a multi-line text field inside the shared input frame. `useInputField` separates the
 * frame and the look from the remaining props. `useSecretText` receives the name, value and ref,
 * and its result is spread after the caller's attributes, which it overrides.
 */
import { cva } from "class-variance-authority"
import type { ComponentProps } from "react"
import { describedByFrame, type FieldFrameProps } from "@/ui/fields/field-frame"
import { InputField, useInputField } from "@/ui/fields/input-field"
import { INPUT_STYLES, type InputPartProps } from "@/ui/fields/input-parts"
import { useSecretText } from "@/ui/fields/secret-text"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

/**
 * Passed to `cn` after `INPUT_STYLES.root`, so that these heights and paddings come later than the
 * shared ones. Without a size, the height is `h-32`, which is 8rem.
 */
const TEXTAREA_STYLES = defineStyles({
    // Uses `ps` and `pe`, because `px` would override the `pl` and `pr` that leave space for an icon.
    root: cva("UI-Textarea__root w-full py-2 ps-2 pe-2", {
        variants: { size: { sm: "h-20", md: "h-32", lg: "h-64" } },
        defaultVariants: { size: "md" },
    }),
})

export type TextareaProps = Omit<ComponentProps<"textarea">, keyof FieldFrameProps | keyof InputPartProps> &
    FieldFrameProps &
    InputPartProps & {
        onValueChange?: (value: string) => void
        /**
         * Whether the field holds a password, key or token. Plugins can't access such a field, and issue recordings
         * mask it.
         */
        isSecret?: boolean
    }

/**
 * A textarea has no password type to infer secrecy from, so callers must pass `isSecret`
 * themselves.
 */
export function Textarea({ isSecret = false, ...props }: TextareaProps) {
    const { own, frame, row, look } = useInputField(props)
    // `onChange` is taken out so that spreading `attributes` can't replace the handler that also
    // calls `onValueChange`.
    const { className, onValueChange, onChange, value, defaultValue, ref, ...attributes } = own
    const text = useSecretText(isSecret, { name: frame.name, value, defaultValue, ref })
    return (
        <InputField frame={frame} row={row}>
            <textarea
                id={frame.id}
                disabled={frame.disabled || frame.readonly}
                data-disabled={frame.disabled}
                {...describedByFrame(frame)}
                onChange={(event) => {
                    onValueChange?.(event.target.value)
                    onChange?.(event)
                }}
                {...attributes}
                {...text}
                className={cn(INPUT_STYLES.root(look), TEXTAREA_STYLES.root({ size: look.size }), className)}
            />
        </InputField>
    )
}
