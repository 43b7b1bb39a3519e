import { useEffect, useRef } from "react"
import { useFormContext } from "@/ui/form/form"

/**
 * Keeps a field at the suggested value until the user edits the field. When `subject` changes, the new suggestion also
 * replaces the user's text. Does nothing if the suggestion is undefined.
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
