import { ChevronDown } from "lucide-react"
import type { ComponentProps } from "react"
import { describedByFrame, type FieldFrameProps } from "@/ui/fields/field-frame"
import { InputField, useInputField } from "@/ui/fields/input-field"
import { INPUT_STYLES, type InputPartProps } from "@/ui/fields/input-parts"
import { cn } from "@/ui/foundation/class-names"

export type NativeSelectProps = Omit<
    ComponentProps<"select">,
    keyof FieldFrameProps | keyof InputPartProps | "children"
> &
    FieldFrameProps &
    InputPartProps & {
        options?: { value: string | number; label?: string }[]
        /** Adds a first option with this text and an empty value. */
        placeholder?: string
    }

/** The browser's `<select>` element with the styles of this UI kit. */
export function NativeSelect(props: NativeSelectProps) {
    const rightIcon = props.rightIcon ?? <ChevronDown className="size-4" />
    const { own, frame, row, look } = useInputField({ ...props, rightIcon })
    const { options = [], placeholder, className, ...attributes } = own
    // Aligns the chevron with those of the other selects.
    const chevronPlace = { ...row.rightIcon, className: cn("w-10", row.rightIcon.className) }
    return (
        <InputField frame={frame} row={{ ...row, rightIcon: chevronPlace }}>
            <select
                id={frame.id}
                name={frame.name}
                required={frame.required}
                disabled={frame.disabled || frame.readonly}
                data-disabled={frame.disabled}
                data-readonly={frame.readonly}
                aria-readonly={frame.readonly}
                {...describedByFrame(frame)}
                {...attributes}
                className={cn(INPUT_STYLES.root(look), "cursor-pointer appearance-none", className)}
            >
                {placeholder && <option value="">{placeholder}</option>}
                {options.map(({ value, label }) => (
                    <option key={value} value={value}>
                        {label ?? value}
                    </option>
                ))}
            </select>
        </InputField>
    )
}
