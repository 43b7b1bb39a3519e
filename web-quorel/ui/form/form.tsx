import { zodResolver } from "@hookform/resolvers/zod"
import {
    type BaseSyntheticEvent,
    type ComponentProps,
    type FormEvent,
    type ReactNode,
    type Ref,
    useEffect,
    useImperativeHandle,
    useMemo,
    useRef,
    useState,
} from "react"
import {
    type DefaultValues,
    type FieldErrors,
    type FieldValues,
    FormProvider,
    type UseFormProps,
    type UseFormReturn,
    type UseFormSetValue,
    useForm,
    type WatchObserver,
} from "react-hook-form"
import type { z } from "zod"
import { withSchemaDefaults } from "@/ui/form/form-schema"
import { cn } from "@/ui/foundation/class-names"

export { useController, useFieldArray, useFormContext, useFormState, useWatch } from "react-hook-form"

/** The form's handle: its values, its state and its operations. */
export type FormMethods<Schema extends z.ZodObject> = UseFormReturn<z.input<Schema>, unknown, z.output<Schema>>

type StateOptions = Pick<
    UseFormProps,
    | "mode"
    | "reValidateMode"
    | "shouldFocusError"
    | "shouldUnregister"
    | "shouldUseNativeValidation"
    | "criteriaMode"
    | "delayError"
>

/** "unsent" is what the form itself refuses. */
export type SendOutcome = "taken" | "refused" | "unsent"

export type FormProps<Schema extends z.ZodObject> = Omit<
    ComponentProps<"form">,
    "onSubmit" | "onError" | "onChange" | "children" | "ref"
> &
    StateOptions & {
        schema: Schema
        /** Takes the place of `schema` when the form is sent: for what only the server can tell. */
        submitSchema?: Schema
        /** Laid over the schema's defaults once; later values come through `reset`. */
        defaultValues?: DefaultValues<z.input<Schema>>
        /** Called as the form is sent, before its values are checked. What it returns is called once that is over. */
        onSend?: () => (outcome: SendOutcome) => void
        /** A form whose promise rejects can be sent again. */
        onSubmit: (values: z.output<Schema>, event?: BaseSyntheticEvent) => unknown
        onError?: (errors: FieldErrors<z.input<Schema>>, event?: BaseSyntheticEvent) => unknown
        /** Gets all values after each change of one, and which it was. */
        onChange?: WatchObserver<z.input<Schema>>
        mRef?: Ref<FormMethods<Schema>>
        formRef?: Ref<HTMLFormElement>
        stackClass?: string
        children?: ReactNode | ((methods: FormMethods<Schema>) => ReactNode)
    }

export function Form<Schema extends z.ZodObject>({
    schema,
    submitSchema = schema,
    defaultValues,
    onSend,
    onSubmit,
    onError,
    onChange,
    mRef,
    formRef,
    stackClass,
    children,
    // The library takes an option that is present but undefined for a choice.
    mode = "onSubmit",
    reValidateMode = "onChange",
    shouldFocusError = true,
    shouldUnregister,
    shouldUseNativeValidation,
    criteriaMode,
    delayError,
    ...rest
}: FormProps<Schema>) {
    const [initialValues] = useState(() => withSchemaDefaults(schema, defaultValues))
    const isSent = useRef(false)
    const form = useForm<z.input<Schema>, unknown, z.output<Schema>>({
        // After a refusal it runs at each key press, too.
        resolver(...values) {
            const check = zodResolver(isSent.current ? submitSchema : schema)
            isSent.current = false
            return check(...values)
        },
        defaultValues: initialValues,
        mode,
        reValidateMode,
        shouldFocusError,
        shouldUnregister,
        shouldUseNativeValidation,
        criteriaMode,
        delayError,
    })
    const methods = useMemo(() => withMarkingSetValue(form), [form])
    useImperativeHandle(mRef, () => methods, [methods])

    useEffect(() => {
        if (!onChange) return
        const { unsubscribe } = form.watch(onChange)
        return unsubscribe
    }, [form, onChange])

    async function submit(event: FormEvent): Promise<void> {
        let outcome = "unsent" as SendOutcome
        const send = form.handleSubmit(async (values, submitEvent) => {
            const sent = onSubmit(values, submitEvent)
            outcome = "refused"
            await sent
            outcome = "taken"
        }, onError)
        const settle = onSend?.()
        // The next check is the one that `send` begins with, before anything else can happen.
        isSent.current = true
        try {
            await send(event)
        } catch (error) {
            // Who sent the request has told of its failure. Anything else is a fault of the handler.
            if (outcome !== "refused") throw error
        } finally {
            settle?.(outcome)
        }
    }

    return (
        <FormProvider {...methods}>
            <form {...rest} ref={formRef} onSubmit={submit}>
                <div className={cn("w-full space-y-3", stackClass)}>
                    {typeof children === "function" ? children(methods) : children}
                </div>
            </form>
        </FormProvider>
    )
}

/** A value that code writes counts as a change of the form like a typed one, unless the caller says otherwise. */
function withMarkingSetValue<Values extends FieldValues, Output>(
    form: UseFormReturn<Values, unknown, Output>,
): UseFormReturn<Values, unknown, Output> {
    const setValue: UseFormSetValue<Values> = (name, value, options) =>
        form.setValue(name, value, { shouldDirty: true, ...options })
    return {
        ...form,
        setValue,
        get formState() {
            return form.formState
        },
    }
}
