import {
    type ComponentType,
    createContext,
    type FocusEvent,
    memo,
    type Ref,
    type RefCallback,
    useContext,
    useLayoutEffect,
    useMemo,
} from "react"
import { useController, useFormContext, useWatch } from "react-hook-form"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** What a field gets from the form around it. `Change` is what its handler takes: an event, or the new value. */
export interface FormBinding<Value = unknown, Change = never> {
    name: string
    /** Absent while the field holds none. */
    value?: Value
    onChange: (change: Change) => void
    onBlur: (event: FocusEvent) => void
    error?: string
    ref?: unknown
}

/** The properties of a kit input as the component gets them that binds it to the form. */
export type BoundInputProps<InputProps extends { ref?: unknown }, Value, Change = Value> = Omit<
    InputProps,
    keyof FormBinding | "defaultValue" | "onValueChange"
> &
    FormBinding<Value, Change> &
    Pick<InputProps, "ref">

/** The same for a screen: only the name is needed. */
type BoundFieldProps<Props extends FormBinding> = Omit<Props, "value" | "onChange" | "onBlur" | "error" | "ref"> &
    Partial<Pick<Props, "value" | "onChange" | "onBlur" | "ref">>

/** Hears the name of each field that is drawn inside. */
export const FieldListenerContext = createContext<(name: string) => void>(() => {})

/** Makes a form field of an input: the form around it holds its value and its error. */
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

/** What an input has that reports its new value instead of an event. */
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

/** `empty` is what the input shows while the form holds no value: without it, a list would keep its last one. */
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

/** The library gives an emptied field its first value back wherever it can. Here it stays empty. */
function useFormField(name: string, required?: boolean) {
    const { control, getValues, setValue } = useFormContext()
    // Hidden and shown again, the field gets the value as it registers. A form that forgets hidden fields wants that.
    const isEmptied = useMemo(
        () => !control._options.shouldUnregister && getValues(name) === undefined,
        [control, getValues, name],
    )
    const { field, fieldState } = useController({ name, rules: { required } })
    // Asked for by a single name, the field would answer with it.
    const [formValue] = useWatch({ name: [name], exact: true })

    const keepEmpty = useLatestCallback((shown: string) => {
        if (isEmptied && getValues(shown) !== undefined) setValue(shown, undefined)
    })
    useLayoutEffect(() => keepEmpty(name), [keepEmpty, name])

    const tellOfField = useContext(FieldListenerContext)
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

/** The screen's handler runs first, and keeps the event from the form by preventing its default. */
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

function joinRefs(...refs: (Ref<unknown> | undefined)[]): RefCallback<unknown> {
    return (element) => {
        const cleanups = refs.map((ref) => fillRef(ref, element) ?? (() => fillRef(ref, null)))
        return () => {
            for (const cleanUp of cleanups) cleanUp()
        }
    }
}

function fillRef(ref: Ref<unknown> | undefined, element: unknown) {
    if (typeof ref === "function") return ref(element)
    if (!ref) return
    if (!(ref instanceof Object)) throw new Error(`Cannot assign value "${element}" to ref "${ref}"`)
    ref.current = element
}

/** A value with members or entries may be refused for one of them: the first such reason stands for the field. */
export function errorText(error: unknown): string | undefined {
    if (!(error instanceof Object)) return undefined
    if ("message" in error && typeof error.message === "string") return error.message
    for (const nested of Object.values(error)) {
        const text = errorText(nested)
        if (text) return text
    }
}
