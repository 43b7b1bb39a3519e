import { Eye, EyeOff } from "lucide-react"
import { type ComponentProps, useState } from "react"
import { describedByFrame, type FieldFrameProps } from "@/ui/fields/field-frame"
import { InputField, useInputField } from "@/ui/fields/input-field"
import { INPUT_STYLES, type InputPartProps } from "@/ui/fields/input-parts"
import { cn } from "@/ui/foundation/class-names"

export type TextInputProps = Omit<ComponentProps<"input">, keyof FieldFrameProps | keyof InputPartProps> &
    FieldFrameProps &
    InputPartProps & {
        onValueChange?: (value: string) => void
    }

/** A line of text. Of type "password", it can be shown in clear. */
export function TextInput({ type, rightAddon, ...props }: TextInputProps) {
    const [isRevealed, setIsRevealed] = useState(false)
    const isPassword = type === "password"
    const { own, frame, row, look } = useInputField({
        ...props,
        rightAddon: isPassword ? (
            <PasswordToggle isRevealed={isRevealed} onToggle={() => setIsRevealed(!isRevealed)} />
        ) : (
            rightAddon
        ),
    })
    const { className, onValueChange, onChange, ...attributes } = own
    return (
        <InputField frame={frame} row={row}>
            <input
                id={frame.id}
                name={frame.name}
                type={isPassword && isRevealed ? "text" : type}
                // Session recordings mask passwords by their type, which is gone while one is revealed.
                data-rr-is-password={isPassword || undefined}
                disabled={frame.disabled || frame.readonly}
                data-disabled={frame.disabled}
                data-readonly={frame.readonly}
                aria-readonly={frame.readonly}
                required={frame.required}
                {...describedByFrame(frame)}
                onChange={(event) => {
                    onValueChange?.(event.target.value)
                    onChange?.(event)
                }}
                {...attributes}
                className={cn(INPUT_STYLES.root(look), className)}
            />
        </InputField>
    )
}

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
