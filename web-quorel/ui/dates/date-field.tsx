import { CalendarDays } from "lucide-react"
import type { ComponentProps, ReactNode, Ref } from "react"
import { useWindowWidth } from "@/core/browser/window-width"
import { describedByFrame, type FieldFrameProps, labelId } from "@/ui/fields/field-frame"
import { InputField, useInputField } from "@/ui/fields/input-field"
import { hiddenControlProps, INPUT_STYLES, type InputPartProps } from "@/ui/fields/input-parts"
import { cn } from "@/ui/foundation/class-names"
import { Modal } from "@/ui/overlays/modal"
import { Popover } from "@/ui/overlays/popover"

export const DATE_FIELD_LOOK = {
    root: "cursor-pointer truncate whitespace-nowrap text-left tabular-nums focus-ring",
    placeholder: "text-muted",
}

/** Props that `DatePicker` and `DateRangePicker` have in common. */
export type DateFieldProps = Omit<
    ComponentProps<"button">,
    keyof FieldFrameProps | keyof InputPartProps | "value" | "defaultValue" | "children"
> &
    FieldFrameProps &
    InputPartProps & {
        /** Shown while no date is selected. Also the accessible name of the popover or dialog that the field opens. */
        placeholder?: string
        placeholderClass?: string
        inputRef?: Ref<HTMLInputElement>
    }

interface DateFieldParts {
    styles: { root: () => string; placeholder: () => string }
    /** The formatted value. If empty, the placeholder is shown. */
    text: string
    /** Type and value of the hidden native input that submits the value with a form. */
    formControl: { type: "date" | "text"; value: string }
    panelClass?: string
    /** Content of the panel that the field opens. */
    children: ReactNode
}

const SMALL_SCREEN_BELOW = 640

/** Shows a button that looks like a text input and opens a calendar in a popover or, in narrow windows, in a dialog. */
export function DateField({
    styles,
    text,
    formControl,
    panelClass,
    rightIcon = <CalendarDays />,
    children,
    ...props
}: DateFieldProps & DateFieldParts) {
    const { own, frame, row, look } = useInputField({ ...props, rightIcon })
    const { placeholder = "Select a date", placeholderClass, inputRef, className, ...attributes } = own
    const isSmallScreen = useWindowWidth() < SMALL_SCREEN_BELOW
    const trigger = (
        // biome-ignore lint/a11y/useAriaPropsSupportedByRole: the text inputs of this UI kit expose their state in the same way
        <button
            type="button"
            id={frame.id}
            disabled={frame.disabled || frame.readonly}
            data-disabled={frame.disabled}
            data-readonly={frame.readonly}
            aria-readonly={frame.readonly}
            // Include the button's own text, because screen readers would otherwise announce the label without the
            // date.
            aria-labelledby={frame.label ? `${labelId(frame.id)} ${frame.id}` : undefined}
            {...describedByFrame(frame)}
            {...attributes}
            className={cn(INPUT_STYLES.root(look), styles.root(), className)}
        >
            {text || <span className={cn(styles.placeholder(), placeholderClass)}>{placeholder}</span>}
        </button>
    )
    return (
        <InputField frame={frame} row={row}>
            {isSmallScreen ? (
                <Modal
                    title={placeholder}
                    trigger={trigger}
                    onOpenAutoFocus={focusDay}
                    contentClass="justify-items-center px-2"
                >
                    {children}
                </Modal>
            ) : (
                <Popover
                    aria-label={placeholder}
                    align="start"
                    trigger={trigger}
                    onOpenAutoFocus={focusDay}
                    className={cn("w-auto p-0", panelClass)}
                >
                    {children}
                </Popover>
            )}
            <input
                {...hiddenControlProps(frame.id)}
                {...formControl}
                ref={inputRef}
                name={frame.name}
                required={frame.required}
            />
        </InputField>
    )
}

/**
 * Focuses a day when the panel opens. The calendar's own `autoFocus` would be too early for a field in a dialog: the
 * dialog still traps the focus at that time.
 */
function focusDay(event: Event): void {
    event.preventDefault()
    const panel = event.currentTarget as HTMLElement
    panel.querySelector<HTMLElement>("[role=gridcell] [tabindex='0']")?.focus()
}
