import { Search } from "lucide-react"
import { useEffect, useState } from "react"
import { TextInput } from "@/ui/fields/text-input"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const TYPING_PAUSE = 500

interface AdvancedSearchTitleInputProps {
    /** Its text at the start, which is then its own. */
    title: string | undefined
    /** Gets the text once nobody has typed for a while. */
    onSettle: (title: string) => void
}

export function AdvancedSearchTitleInput({ title = "", onSettle }: AdvancedSearchTitleInputProps) {
    const [text, setText] = useState(title)
    const settle = useLatestCallback(() => {
        if (text !== title) onSettle(text)
    })
    useEffect(() => {
        const timer = setTimeout(settle, TYPING_PAUSE, text)
        return () => clearTimeout(timer)
    }, [text, settle])

    return (
        <TextInput
            // The way back leads to where the user was, not to this field.
            ref={focusInPlace}
            type="search"
            aria-label="Title"
            placeholder="Title"
            leftIcon={<Search className="size-4" />}
            value={text}
            onValueChange={setText}
        />
    )
}

function focusInPlace(field: HTMLInputElement | null): void {
    field?.focus({ preventScroll: true })
}
