import { useEffect, useRef } from "react"
import { useFormContext } from "@/ui/form/form"

/**
 * Fills a field. A new suggestion takes the place of the last one, but of what the user typed only when it is for another
 * subject. Without a suggestion, the field is left alone.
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
