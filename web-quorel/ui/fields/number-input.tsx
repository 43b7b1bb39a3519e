import { connect, type IntlTranslations } from "@zag-js/number-input"
import { normalizeProps, useMachine } from "@zag-js/react"
import { cva } from "class-variance-authority"
import { ChevronDown, ChevronUp } from "lucide-react"
import { type ComponentProps, type KeyboardEvent, useState } from "react"
import { flushSync } from "react-dom"
import { IconButton } from "@/ui/feedback/button"
import { describedByFrame, type FieldFrameProps } from "@/ui/fields/field-frame"
import { InputField, useInputField } from "@/ui/fields/input-field"
import { INPUT_STYLES, type InputPartProps } from "@/ui/fields/input-parts"
import { numberMachine } from "@/ui/fields/number-machine"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

const NUMBER_INPUT_STYLES = defineStyles({
    root: cva("UI-NumberInput__root z-2 tabular-nums", {
        variants: {
            hasControls: { true: "border-r-transparent hover:border-r-border", false: "" },
            intent: { basic: "", filled: "", unstyled: "border-r-0 hover:border-r-0" },
        },
    }),
    controlsContainer: cva(
        "UI-NumberInput__controlsContainer z-1 w-auto flex-none flex-col overflow-hidden rounded-l-none border-l-0 p-0",
        {
            variants: {
                size: { sm: "h-8", md: "h-10", lg: "h-12" },
                intent: { basic: "", filled: "hover:bg-gray-500", unstyled: "" },
                hasRightAddon: { true: "rounded-r-none border-r-0", false: "" },
            },
        },
    ),
    control: cva(
        "UI-NumberInput__control h-1/2 w-8 rounded-none text-base inset-focus-ring motion-safe:active:scale-100 motion-safe:hover:scale-100",
    ),
    chevronIcon: cva("UI-Combobox__chevronIcon size-4 shrink-0"),
})

const DEFAULT_FORMAT: Intl.NumberFormatOptions = { maximumFractionDigits: 2 }

export type NumberInputProps = Omit<
    ComponentProps<"input">,
    keyof FieldFrameProps | keyof InputPartProps | "value" | "defaultValue" | "min" | "max" | "step" | "dir"
> &
    FieldFrameProps &
    InputPartProps & {
        value?: number | null
        defaultValue?: number | null
        /** The value is NaN if the field contains no number. */
        onValueChange?: (value: number, text: string) => void
        min?: number
        max?: number
        step?: number
        allowMouseWheel?: boolean
        formatOptions?: Intl.NumberFormatOptions
        clampValueOnBlur?: boolean
        locale?: string
        dir?: "ltr" | "rtl"
        translations?: IntlTranslations
        hideControls?: boolean
        controlClass?: string
        controlsContainerClass?: string
        chevronIconClass?: string
    }

export function NumberInput(props: NumberInputProps) {
    const { own, frame, row, look } = useInputField(props)
    const {
        value,
        defaultValue,
        onValueChange,
        min = 0,
        max = Number.MAX_SAFE_INTEGER,
        step,
        allowMouseWheel = true,
        formatOptions = DEFAULT_FORMAT,
        clampValueOnBlur = true,
        locale = "en-US",
        dir,
        translations,
        hideControls = false,
        className,
        controlClass,
        controlsContainerClass,
        chevronIconClass,
        onFocus,
        onBlur,
        onKeyDown,
        ...attributes
    } = own
    const format = (number: number) => new Intl.NumberFormat(locale, formatOptions).format(number)
    const typed = useTypedNumber(value, defaultValue, format)

    function change(number: number, text: string): void {
        // Update synchronously, so that the text and the caret are correct before the next key press.
        flushSync(() => {
            typed.change(number, text)
            onValueChange?.(number, text)
        })
    }

    const service = useMachine(numberMachine, {
        id: frame.id,
        ids: { input: frame.id },
        name: frame.name,
        disabled: frame.disabled,
        readOnly: frame.readonly,
        invalid: look.hasError || undefined,
        value: typed.text,
        onValueChange: (entry) => change(entry.valueAsNumber, entry.value),
        onFocusChange: ({ focused }) => {
            if (!focused) typed.settle()
        },
        min,
        max,
        step,
        allowMouseWheel,
        formatOptions,
        clampValueOnBlur: false,
        locale,
        dir,
        translations,
    })
    const machine = connect(service, normalizeProps)
    const machineInput = machine.getInputProps()

    /** Limits an edited number to the range. Called on blur, and also on Enter, because Enter may submit the form. */
    function limitWhatWasTyped(): void {
        const number = machine.valueAsNumber
        const limited = Math.min(Math.max(number, min), max)
        if (clampValueOnBlur && typed.isTyped && !Object.is(limited, number)) change(limited, format(limited))
    }

    function handleKeyDown(event: KeyboardEvent<HTMLInputElement>): void {
        // Home sets the number to `min`, and End to `max`. If the caller hasn't set this limit, the browser moves the
        // caret instead.
        if ((event.key === "Home" && own.min === undefined) || (event.key === "End" && own.max === undefined)) return
        if (event.key === "Enter") limitWhatWasTyped()
        machineInput.onKeyDown?.(event)
    }

    const stepButton = {
        isReadonly: frame.readonly,
        className: cn(NUMBER_INPUT_STYLES.control(), controlClass),
    }
    const chevronClass = cn(NUMBER_INPUT_STYLES.chevronIcon(), chevronIconClass)

    return (
        <InputField
            frame={frame}
            row={{
                ...row,
                rightIcon: {
                    ...row.rightIcon,
                    className: cn(!look.hasRightAddon && "right-6", row.rightIcon.className),
                },
            }}
        >
            <input
                data-readonly={frame.readonly}
                aria-readonly={frame.readonly}
                {...describedByFrame(frame)}
                {...machineInput}
                onKeyDown={(event) => {
                    onKeyDown?.(event)
                    handleKeyDown(event)
                }}
                onFocus={(event) => {
                    machineInput.onFocus?.(event)
                    onFocus?.(event)
                }}
                onBlur={(event) => {
                    limitWhatWasTyped()
                    machineInput.onBlur?.(event)
                    onBlur?.(event)
                }}
                {...attributes}
                className={cn(
                    INPUT_STYLES.root({
                        ...look,
                        isReadonly: false,
                        hasRightAddon: look.hasRightAddon || !hideControls,
                    }),
                    NUMBER_INPUT_STYLES.root({ hasControls: !hideControls, intent: look.intent }),
                    className,
                )}
            />
            {!hideControls && (
                <div
                    className={cn(
                        INPUT_STYLES.root({
                            size: look.size,
                            intent: look.intent,
                            hasError: look.hasError,
                            isDisabled: look.isDisabled,
                        }),
                        NUMBER_INPUT_STYLES.controlsContainer(look),
                        controlsContainerClass,
                    )}
                >
                    <StepButton
                        {...stepButton}
                        {...machine.getIncrementTriggerProps()}
                        onStep={machine.increment}
                        icon={<ChevronUp className={chevronClass} />}
                    />
                    <StepButton
                        {...stepButton}
                        {...machine.getDecrementTriggerProps()}
                        onStep={machine.decrement}
                        icon={<ChevronDown className={chevronClass} />}
                    />
                </div>
            )}
        </InputField>
    )
}

type StepButtonProps = ComponentProps<typeof IconButton> & { isReadonly: boolean; onStep: () => void }

function StepButton({ isReadonly, onStep, disabled, ...rest }: StepButtonProps) {
    return (
        <IconButton
            intent="gray-basic"
            size="sm"
            {...rest}
            data-readonly={isReadonly}
            data-disabled={disabled}
            disabled={disabled}
            tabIndex={0}
            // The library's props only handle the pointer, so handle clicks by keyboard or screen reader here. Their
            // `detail` is 0.
            onClick={(event) => {
                if (event.detail === 0) onStep()
            }}
        />
    )
}

interface TypedNumber {
    /** The caller's number. If undefined, the caller's next number doesn't replace the text. */
    given?: number
    number: number
    text: string
    isTyped: boolean
}

/**
 * Keeps the typed text as long as it represents the caller's number. Formatting the number on each change would remove
 * the point from "1." before the user can complete "1.5".
 */
function useTypedNumber(
    value: number | null | undefined,
    defaultValue: number | null | undefined,
    format: (number: number) => string,
) {
    const given = value ?? Number.NaN
    const entryOf = (number: number): TypedNumber => ({
        given,
        number,
        text: Number.isNaN(number) ? "" : format(number),
        isTyped: false,
    })
    const [entry, setEntry] = useState(() => entryOf(value ?? defaultValue ?? Number.NaN))

    let current = entry
    if (!Object.is(entry.given, given)) {
        const isKept = entry.given === undefined || Object.is(entry.number, given)
        current = isKept ? { ...entry, given } : entryOf(given)
        setEntry(current)
    }

    return {
        text: current.text,
        /** Whether the user has changed the number since the field last lost the focus. */
        isTyped: current.isTyped,
        change: (number: number, text: string) =>
            setEntry({
                // Some callers replace NaN with a default, which would appear in the field before the user can type
                // the new number.
                given: Number.isNaN(number) ? undefined : given,
                number,
                text,
                isTyped: true,
            }),
        /** Restores the caller's number if the caller didn't accept the typed one. Called on blur. */
        settle: () => {
            const isAccepted = value == null || Object.is(value, current.number)
            setEntry(isAccepted ? { ...current, isTyped: false } : entryOf(value))
        },
    }
}
