import isEqual from "fast-deep-equal"
import { useEffect, useState } from "react"
import { toComparable } from "@/core/browser/comparable-text"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** Either a suggested option or, if `value` is null, other text in `label`. */
export interface AutocompleteOption {
    value: string | null
    label: string
}

const sameText = (a: string, b: string) => toComparable(a) === toComparable(b)

/**
 * Returns the option whose label matches the text, or else the text as an option with the value null. Undefined if the
 * text is empty.
 */
export function findTypedOption(options: AutocompleteOption[], text: string): AutocompleteOption | undefined {
    return options.find(({ label }) => sameText(label, text)) ?? (text ? { value: null, label: text } : undefined)
}

interface TypedOptionProps {
    options: AutocompleteOption[]
    value?: AutocompleteOption
    defaultValue?: AutocompleteOption
    onValueChange?: (option: AutocompleteOption | undefined) => void
    onTextChange?: (text: string) => void
}

/**
 * Manages the text of an autocomplete field. Reports the option for the text on mount and whenever `write` changes the
 * text.
 */
export function useAutocompleteOption({ options, value, defaultValue, onValueChange, onTextChange }: TypedOptionProps) {
    const [entry, setEntry] = useState(() => startFrom(value, value ?? defaultValue))
    const chosen = findTypedOption(options, entry.text)

    let current = entry
    if (!isEqual(entry.given, value)) {
        // If the caller passes back the reported option, keep the text as typed, for example "kyoto" instead of the
        // option's label "Kyoto".
        current = isEqual(chosen, value) ? { ...entry, given: value } : startFrom(value, value)
        setEntry(current)
    }

    function report(option: AutocompleteOption | undefined) {
        onValueChange?.(option)
        onTextChange?.(option?.label ?? "")
    }

    const reportStart = useLatestCallback(() => report(chosen))
    useEffect(reportStart, [reportStart])

    return {
        text: current.text,
        chosen,
        /** The text to restore on blur if the field only accepts options. */
        committedText: current.committed?.label ?? "",
        write(text: string) {
            const option = findTypedOption(options, text)
            const committed = option?.value === null ? current.committed : option
            setEntry({ ...current, text, committed })
            report(option)
        },
    }
}

function startFrom(given: AutocompleteOption | undefined, option: AutocompleteOption | undefined) {
    return { given, text: option?.label ?? "", committed: option }
}
