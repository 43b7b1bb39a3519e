import {
    type ComponentType,
    createContext,
    type FocusEvent,
    memo,
    type Ref,
    useContext,
    useLayoutEffect,
    useMemo,
} from "react"
import { useController, useFormContext, useWatch } from "react-hook-form"
import { joinRefs } from "@/ui/foundation/join-refs"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/**
 * Props that connect an input to its form. `Change` is the type of `onChange`'s argument: an event or the new value.
 */
export interface FormBinding<Value = unknown, Change = never> {
    name: string
    value?: Value
    onChange: (change: Change) => void
    onBlur: (event: FocusEvent) => void
    error?: string
    ref?: unknown
}

/** Props of an input that is wrapped with `withFormBinding`. The form provides its value and handlers. */
export type BoundInputProps<InputProps extends { ref?: unknown }, Value, Change = Value> = Omit<
    InputProps,
    keyof FormBinding | "defaultValue" | "onValueChange"
> &
    FormBinding<Value, Change> &
    Pick<InputProps, "ref">

/** The props of a form field. Its value and handlers are optional, because the form provides them. */
type BoundFieldProps<Props extends FormBinding> = Omit<Props, "value" | "onChange" | "onBlur" | "error" | "ref"> &
    Partial<Pick<Props, "value" | "onChange" | "onBlur" | "ref">>

/** A callback that receives the name of each field that mounts inside the provider. */
export const FieldMountContext = createContext<(name: string) => void>(() => {})

/** Turns an input into a form field, which gets its value and error from the form around it. */
export function withFormBinding<Props extends FormBinding>(Input: ComponentType<Props>) {
    function BoundField({ name, required, value, onChange, onBlur, ref, ...rest }: FieldProps) {
        const { field, fieldState, formValue } = useFormField(name, required)
        const ownRef = useMemo(() => joinRefs(ref, field.ref), [ref, field.ref])
        const binding = {
            name,
            value: value ?? formValue ?? undefined,
            onChange: inTurn(onChange, field.onChange),
            onBlur: inTurn(onBlur, field.onBlur),
            error: errorText(fieldState.error),
            ref: ownRef,
        }
        return <Input {...({ ...rest, ...binding, required } as unknown as Props)} />
    }
    return Object.assign(memo(BoundField as ComponentType<BoundFieldProps<Props>>), {
        displayName: Input.displayName ?? Input.name,
    })
}

/** The props of an input that reports its new value instead of an event. */
interface ValueInputProps {
    value?: unknown
    onValueChange?: (value: never) => void
    ref?: unknown
}

type BoundValueInputProps<Props extends ValueInputProps> = BoundInputProps<
    Props,
    NonNullable<Props["value"]>,
    Parameters<NonNullable<Props["onValueChange"]>>[0]
>

/**
 * Like `withFormBinding`, but for inputs with `onValueChange`. `empty` is the input's value while the form has none.
 * Inputs for several values need it, because they keep their old values if their value becomes undefined.
 */
export function withValueBinding<Props extends ValueInputProps>(
    Input: ComponentType<Props>,
    empty?: NonNullable<Props["value"]>,
) {
    function ValueField({ value = empty, onChange, ...rest }: BoundValueInputProps<Props>) {
        return <Input {...({ ...rest, value, onValueChange: onChange } as unknown as Props)} />
    }
    ValueField.displayName = Input.name
    return withFormBinding(ValueField)
}

/**
 * Binds a field to its form. React Hook Form would restore the default value of an emptied field in several cases, but
 * here the field stays empty.
 */
function useFormField(name: string, required?: boolean) {
    const { control, getValues, setValue } = useFormContext()
    // When an emptied field is hidden and shown again, `useController` restores its default value. Remember here that
    // the field was empty, so that it can be emptied again below. With `shouldUnregister`, the default value is
    // intended.
    const isEmptied = useMemo(
        () => !control._options.shouldUnregister && getValues(name) === undefined,
        [control, getValues, name],
    )
    const { field, fieldState } = useController({ name, rules: { required } })
    // Watch the form's value, because `field.value` would return to the default value when the field is emptied.
    const [formValue] = useWatch({ name: [name], exact: true })

    const keepEmpty = useLatestCallback((shown: string) => {
        if (isEmptied && getValues(shown) !== undefined) setValue(shown, undefined)
    })
    useLayoutEffect(() => keepEmpty(name), [keepEmpty, name])

    const tellOfField = useContext(FieldMountContext)
    useLayoutEffect(() => {
        tellOfField(name)
    }, [tellOfField, name])

    return { field, fieldState, formValue }
}

type Handler = (argument: never) => unknown

interface FieldProps {
    name: string
    required?: boolean
    value?: unknown
    onChange?: Handler
    onBlur?: Handler
    ref?: Ref<unknown>
}

/**
 * Returns a handler that calls the given handlers in order, until one of them calls `preventDefault`. This way, a
 * field's `onChange` prop can prevent the form's value from changing.
 */
function inTurn(...handlers: (Handler | undefined)[]) {
    return (argument: never) => {
        for (const handler of handlers) {
            handler?.(argument)
            if (isPrevented(argument)) return
        }
    }
}

function isPrevented(argument: unknown): boolean {
    return argument instanceof Object && "defaultPrevented" in argument && argument.defaultPrevented === true
}

/**
 * Returns the message of a field's error. If the field's value is an object or a list, returns the first message found
 * inside its error.
 */
export function errorText(error: unknown): string | undefined {
    if (!(error instanceof Object)) return undefined
    if ("message" in error && typeof error.message === "string") return error.message
    for (const nested of Object.values(error)) {
        const text = errorText(nested)
        if (text) return text
    }
}
