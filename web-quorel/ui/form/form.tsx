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

/** The values, state and methods of a form. */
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

/**
 * "taken": the request succeeded. "refused": the request failed. "unsent": the values were invalid, so there was no
 * request.
 */
export type SendOutcome = "taken" | "refused" | "unsent"

export type FormProps<Schema extends z.ZodObject> = Omit<
    ComponentProps<"form">,
    "onSubmit" | "onError" | "onChange" | "children" | "ref"
> &
    StateOptions & {
        schema: Schema
        /** Replaces `schema` when the form is submitted, for checks that need the server. */
        submitSchema?: Schema
        /**
         * Initial values that override the schema's defaults. Later changes to this prop are ignored; call `reset`
         * instead.
         */
        defaultValues?: DefaultValues<z.input<Schema>>
        /**
         * Called when the form is submitted, before its values are validated. The returned function is called with the
         * outcome.
         */
        onSend?: () => (outcome: SendOutcome) => void
        /** If the returned promise rejects, the submission counts as failed. */
        onSubmit: (values: z.output<Schema>, event?: BaseSyntheticEvent) => unknown
        onError?: (errors: FieldErrors<z.input<Schema>>, event?: BaseSyntheticEvent) => unknown
        /** Called after each change with all values and, if a single field has changed, its name. */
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
    // React Hook Form treats an explicit undefined as a value, so set its defaults here.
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
        // After the first submission, the resolver also runs on each change, so only use `submitSchema` for
        // submissions.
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
        // `send` calls the resolver immediately, so the flag applies to this submission.
        isSent.current = true
        try {
            await send(event)
        } catch (error) {
            // Ignore failed requests, because the code that sends them also reports them. Other errors are bugs in the
            // handler.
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

/** Makes `setValue` mark the form as changed, like typing does, unless the caller passes `shouldDirty: false`. */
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
