/*
 * Renders a text field inside the shared input frame and lets `useSecretText` handle its text. The
 * props pass through `useInputField`, and the secret hook's result is spread onto the `<input>`
 * after the caller's attributes, so it takes precedence. For passwords, a toggle occupies the
 * right addon and switches the rendered type between "password" and "text".
 */
import { Eye, EyeOff } from "lucide-react"
import { type ComponentProps, useState } from "react"
import { describedByFrame, type FieldFrameProps } from "@/ui/fields/field-frame"
import { InputField, useInputField } from "@/ui/fields/input-field"
import { INPUT_STYLES, type InputPartProps } from "@/ui/fields/input-parts"
import { useSecretText } from "@/ui/fields/secret-text"
import { cn } from "@/ui/foundation/class-names"

export type TextInputProps = Omit<ComponentProps<"input">, keyof FieldFrameProps | keyof InputPartProps> &
    FieldFrameProps &
    InputPartProps & {
        onValueChange?: (value: string) => void
        /**
         * Whether the field holds a password, key or token. Plugins can't access such a field, and issue recordings
         * mask it.
         */
        isSecret?: boolean
    }

/** Single-line text field. If its type is "password", a button reveals the text. */
export function TextInput({ type, rightAddon, isSecret = type === "password", ...props }: TextInputProps) {
    const [isRevealed, setIsRevealed] = useState(false)
    // Based on the `type` prop, not on the rendered type, so that the toggle remains after the
    // password is revealed.
    const isPassword = type === "password"
    const { own, frame, row, look } = useInputField({
        ...props,
        rightAddon: isPassword ? (
            <PasswordToggle isRevealed={isRevealed} onToggle={() => setIsRevealed(!isRevealed)} />
        ) : (
            rightAddon
        ),
    })
    // `onChange` is taken out because `attributes` is spread after the combined handler and would
    // replace it.
    const { className, onValueChange, onChange, value, defaultValue, ref, ...attributes } = own
    // The name, value and ref go to this hook instead of the input, so that it decides what
    // reaches the DOM.
    const text = useSecretText(isSecret, { name: frame.name, value, defaultValue, ref })
    return (
        <InputField frame={frame} row={row}>
            <input
                id={frame.id}
                type={isPassword && isRevealed ? "text" : type}
                disabled={frame.disabled || frame.readonly}
                data-disabled={frame.disabled}
                data-readonly={frame.readonly}
                aria-readonly={frame.readonly}
                required={frame.required}
                {...describedByFrame(frame)}
                onChange={(event) => {
                    // Called first, so that the caller has the new text by the time `onChange`
                    // runs.
                    onValueChange?.(event.target.value)
                    onChange?.(event)
                }}
                {...attributes}
                {...text}
                className={cn(INPUT_STYLES.root(look), className)}
            />
        </InputField>
    )
}

/**
 * `type="button"` keeps a click from submitting a form. The negative margin and equal padding
 * enlarge the click area by 0.75rem per side without moving the icon.
 */
function PasswordToggle({ isRevealed, onToggle }: { isRevealed: boolean; onToggle: () => void }) {
    return (
        <button
            type="button"
            aria-label={isRevealed ? "Hide password" : "Show password"}
            onClick={onToggle}
            className="-mx-3 flex cursor-pointer items-center self-stretch rounded-r-[inherit] px-3 focus-ring hover:text-foreground"
        >
            {isRevealed ? <EyeOff className="size-4" /> : <Eye className="size-4" />}
        </button>
    )
}
