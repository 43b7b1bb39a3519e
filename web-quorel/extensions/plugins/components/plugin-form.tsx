/*
 * Keeps the state of a plugin's form and exchanges it with the plugin. The shown values are the
 * fields' initial values overlaid with `changes`, which both the user and the plugin's messages
 * write to. Submitting sends the merged values. A full reset clears the changes and hides the
 * fields until a timer reads them anew from the properties.
 */
import { type FormEvent, useEffect, useState } from "react"
import type { ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import {
    usePluginFormResetListener,
    usePluginFormSetValuesListener,
    usePluginFormSubmittedEvent,
} from "../events/component-events"
import { usePluginTray } from "../tray/plugin-tray-context"
import { PluginFormControl } from "./plugin-form-control"
import { buildPluginFormInitialValues, type PluginFormField, type PluginFormValues } from "./plugin-form-fields"
import { asText } from "./plugin-properties"
import type { PluginProperties } from "./plugin-registry"

/** Delay in ms before a form shows its fields again after a reset. */
const RESET_PAUSE = 250

/** Shows a plugin's form. If the plugin sends other fields later, they appear only after it resets the form. */
export function PluginForm(props: PluginProperties) {
    const name = asText(props.name) ?? ""
    const [fields, setFields] = useState<PluginFormField[] | null>(() => asFields(props.fields))
    /** Values that the user or the plugin has changed, by field name. */
    const [changes, setChanges] = useState<PluginFormValues>({})
    const { extensionId } = usePluginTray().trayIcon
    const { sendFormSubmittedEvent } = usePluginFormSubmittedEvent()
    const initialValues = buildPluginFormInitialValues(fields ?? [])
    // Goes through the fields' names, so a change for a name without a field is neither shown nor
    // submitted. Testing with `in` lets a change to false or an empty text replace the initial
    // value.
    const values = Object.fromEntries(
        Object.entries(initialValues).map(([key, value]) => [key, key in changes ? changes[key] : value]),
    )

    const reset = useLatestCallback(({ formName, fieldToReset }: ServerPluginEvents["form:reset"]) => {
        if (formName !== name) return
        if (fieldToReset) {
            // Without its entry in `changes`, the field falls back to its initial value: "12"
            // becomes the preset "1" again.
            setChanges(({ [fieldToReset]: _, ...others }) => others)
        } else {
            setChanges({})
            // Null means "being reset" and starts the timer below.
            setFields(null)
        }
    })
    usePluginFormResetListener(reset, extensionId)

    const restoreFields = useLatestCallback(() => setFields(asFields(props.fields)))
    useEffect(() => {
        // An empty list is truthy, so a form without fields doesn't restart the timer over and
        // over.
        if (fields) return
        const timer = setTimeout(restoreFields, RESET_PAUSE)
        return () => clearTimeout(timer)
    }, [fields, restoreFields])

    const fill = useLatestCallback(({ formName, data }: ServerPluginEvents["form:set-values"]) => {
        // Merges the data, so fields that the plugin doesn't mention keep their values.
        if (formName === name) setChanges((before) => ({ ...before, ...data }))
    })
    usePluginFormSetValuesListener(fill, extensionId)

    function submit(event: FormEvent): void {
        // Keeps the browser from submitting the form itself and loading a new page.
        event.preventDefault()
        sendFormSubmittedEvent({ formName: name, data: values }, extensionId)
    }

    return (
        <form onSubmit={submit} className="flex flex-col gap-4">
            {fields?.length ? (
                fields.map((field) => (
                    <PluginFormControl
                        key={field.id}
                        field={field}
                        value={values[field.name ?? ""]}
                        onValueChange={(value) => setChanges((before) => ({ ...before, [field.name ?? ""]: value }))}
                    />
                ))
            ) : (
                <LoadingSpinner />
            )}
        </form>
    )
}

function asFields(value: unknown): PluginFormField[] {
    // Drops empty entries such as null, because the code above reads properties of each field.
    return Array.isArray(value) ? value.filter(Boolean) : []
}
