import { type ReactNode, useId } from "react"
import { BasicField, type FieldFrame, type FieldFrameProps, splitFieldFrameProps } from "@/ui/fields/field-frame"
import {
    InputAddon,
    InputContainer,
    InputIcon,
    type InputPartProps,
    type InputRowParts,
    splitInputAddonProps,
} from "@/ui/fields/input-parts"

/**
 * Groups a field's props by where they are needed: `frame` and `row` in `InputField`, `look` in `INPUT_STYLES.root`,
 * and `own` in the field itself.
 */
export function useInputField<Props extends FieldFrameProps & InputPartProps>(props: Props) {
    const [unframed, frame] = splitFieldFrameProps(
        { ...props, size: props.size ?? "md", intent: props.intent ?? "basic" },
        useId(),
    )
    const [{ size, intent, leftAddon, rightAddon, leftIcon, rightIcon, ...own }, row] = splitInputAddonProps(unframed)
    const look = {
        size,
        intent,
        hasError: Boolean(frame.error),
        isDisabled: frame.disabled,
        isReadonly: frame.readonly,
        hasLeftAddon: Boolean(leftAddon),
        hasRightAddon: Boolean(rightAddon),
        hasLeftIcon: Boolean(leftIcon),
        hasRightIcon: Boolean(rightIcon),
    }
    return { own, frame, row, look }
}

export interface InputFieldProps {
    frame: FieldFrame
    row: InputRowParts
    /** The control. A custom control is followed by a hidden native one, see `hiddenControlProps`. */
    children: ReactNode
}

/** Shows a text-like control with its addons, icons, label, help and error. */
export function InputField({ frame, row, children }: InputFieldProps) {
    return (
        <BasicField {...frame}>
            <InputContainer disabled={frame.disabled} {...row.container}>
                <InputAddon {...row.leftAddon} />
                <InputIcon {...row.leftIcon} />
                {children}
                <InputAddon {...row.rightAddon} />
                <InputIcon {...row.rightIcon} />
            </InputContainer>
        </BasicField>
    )
}
