import { cva } from "class-variance-authority"
import { type ComponentProps, memo, type ReactNode, useId } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

export const FIELD_STYLES = defineStyles({
    field: cva("UI-BasicField__field relative w-full min-w-0 space-y-1.5"),
    fieldLabel: cva(
        "UI-BasicField__fieldLabel wrap-anywhere flex w-fit gap-1 self-start text-sm font-semibold data-[error=true]:text-danger",
    ),
    fieldAsterisk: cva("UI-BasicField__fieldAsterisk text-sm text-danger"),
    fieldDetails: cva("UI-BasicField__fieldDetails space-y-0.5 text-[0.83rem] leading-5"),
    fieldHelpText: cva("UI-BasicField__fieldHelpText text-muted", {
        variants: { breaksAnywhere: { true: "break-all", false: "wrap-anywhere" } },
        defaultVariants: { breaksAnywhere: false },
    }),
    fieldErrorText: cva("UI-BasicField__fieldErrorText wrap-anywhere text-danger"),
})

/** Props that all fields have in common. */
export interface FieldFrameProps {
    id?: string
    name?: string
    label?: ReactNode
    /** If this contains a `className`, it replaces the label's default classes and `fieldLabelClass`. */
    labelProps?: ComponentProps<"label">
    help?: ReactNode
    error?: ReactNode
    required?: boolean
    disabled?: boolean
    readonly?: boolean
    fieldClass?: string
    fieldLabelClass?: string
    fieldAsteriskClass?: string
    fieldDetailsClass?: string
    fieldHelpTextClass?: string
    fieldErrorTextClass?: string
}

/** The props of the frame around a field. `id`, `disabled` and `readonly` are always set. */
export type FieldFrame = FieldFrameProps & { id: string; disabled: boolean; readonly: boolean }

/** Splits a field's props into its own and those of the frame around it. */
export function splitFieldFrameProps<Props extends FieldFrameProps>(
    props: Props,
    generatedId: string,
): [Omit<Props, keyof FieldFrameProps>, FieldFrame] {
    const {
        id = generatedId,
        name,
        label,
        labelProps,
        help,
        error,
        required,
        disabled = false,
        readonly = false,
        fieldClass,
        fieldLabelClass,
        fieldAsteriskClass,
        fieldDetailsClass,
        fieldHelpTextClass,
        fieldErrorTextClass,
        ...own
    } = props
    const frame = {
        id,
        name,
        label,
        labelProps,
        help,
        error,
        required,
        disabled,
        readonly,
        fieldClass,
        fieldLabelClass,
        fieldAsteriskClass,
        fieldDetailsClass,
        fieldHelpTextClass,
        fieldErrorTextClass,
    }
    return [own, frame]
}

export const labelId = (fieldId: string) => `${fieldId}-label`
const detailsId = (fieldId: string) => `${fieldId}-details`

/**
 * Returns the ARIA attributes that link a control to the help and error texts of its frame, and mark it as invalid if
 * there is an error.
 */
export function describedByFrame({ id, help, error }: FieldFrame) {
    return {
        "aria-invalid": error ? true : undefined,
        "aria-describedby": help || error ? detailsId(id) : undefined,
    }
}

/** Returns the ARIA attribute that names a control after the frame's label. It overrides an `aria-label`. */
export function labelledByFrame({ id, label }: FieldFrame) {
    return { "aria-labelledby": label ? labelId(id) : undefined }
}

export type BasicFieldProps = FieldFrameProps & Omit<ComponentProps<"div">, keyof FieldFrameProps>

/** Shows a label above a control, and help and error texts below. */
export const BasicField = memo(function BasicField({ className, children, ...props }: BasicFieldProps) {
    const [attributes, frame] = splitFieldFrameProps(props, useId())
    const { id, label, help, error } = frame
    return (
        <div {...attributes} className={cn(FIELD_STYLES.field(), className, frame.fieldClass)}>
            {label && (
                <label
                    id={labelId(id)}
                    htmlFor={frame.disabled ? undefined : id}
                    data-error={Boolean(error)}
                    className={cn(FIELD_STYLES.fieldLabel(), frame.fieldLabelClass)}
                    {...frame.labelProps}
                >
                    {label}
                    {frame.required && (
                        <span aria-hidden="true" className={cn(FIELD_STYLES.fieldAsterisk(), frame.fieldAsteriskClass)}>
                            *
                        </span>
                    )}
                </label>
            )}
            {children}
            {(help || error) && (
                <div id={detailsId(id)} className={cn(FIELD_STYLES.fieldDetails(), frame.fieldDetailsClass)}>
                    {help && (
                        <div
                            className={cn(
                                FIELD_STYLES.fieldHelpText({ breaksAnywhere: breaksAnywhere(help) }),
                                frame.fieldHelpTextClass,
                            )}
                        >
                            {help}
                        </div>
                    )}
                    {error && (
                        <div className={cn(FIELD_STYLES.fieldErrorText(), frame.fieldErrorTextClass)}>{error}</div>
                    )}
                </div>
            )}
        </div>
    )
})

/** Whether to break lines at any character. Long paths and URLs would otherwise leave half a line empty. */
function breaksAnywhere(help: ReactNode): boolean {
    return typeof help === "string" && (/\S{26}/.test(help) || (help.length > 30 && !help.includes(" ")))
}
