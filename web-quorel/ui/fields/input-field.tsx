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
 * What every text-like field starts with: `frame` and `row` are for `InputField`, `look` is for `INPUT_STYLES.root`,
 * and `own` is what remains of the field's properties.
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
    /** The control, then its hidden native control if it needs one. */
    children: ReactNode
}

/** A text-like control between its addons and icons, in the field frame. */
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
