import { useEffect, useRef } from "react"
import { useFormContext } from "@/ui/form/form"

/**
 * Sets a field to the suggested value whenever the suggestion changes. Replaces text that the user has typed only if
 * `subject` has changed as well. Leaves the field unchanged if the suggestion is undefined.
 */
export function useSuggestedValue(name: string, suggestion: string | undefined, subject: unknown): void {
    const { getValues, setValue } = useFormContext()
    const last = useRef({ subject: undefined as unknown, suggestion })

    useEffect(() => {
        if (suggestion === undefined) return
        const isTyped = last.current.subject === subject && getValues(name) !== last.current.suggestion
        last.current = { subject, suggestion }
        if (!isTyped) setValue(name, suggestion)
    }, [name, suggestion, subject, getValues, setValue])
}
