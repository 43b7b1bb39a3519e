import isEqual from "fast-deep-equal"
import { useEffect, useState } from "react"
import { toComparable } from "@/core/browser/comparable-text"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** An entry of a list of suggestions or, with null, a text that no entry has. */
export interface AutocompleteOption {
    value: string | null
    label: string
}

const sameText = (a: string, b: string) => toComparable(a) === toComparable(b)

/** What a text stands for: the option of that label, else the text itself, and nothing if it is empty. */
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

/** A text that is reported as the option it stands for: at the start, and whenever the user changes it. */
export function useTypedOption({ options, value, defaultValue, onValueChange, onTextChange }: TypedOptionProps) {
    const [entry, setEntry] = useState(() => startFrom(value, value ?? defaultValue))
    const chosen = findTypedOption(options, entry.text)

    let current = entry
    if (!isEqual(entry.given, value)) {
        // A caller that hands the choice back leaves the text as it was typed.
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
        /** The label of the last choice that was an option, or nothing. */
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
