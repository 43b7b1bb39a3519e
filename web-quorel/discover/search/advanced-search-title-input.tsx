import { Search } from "lucide-react"
import { useEffect, useState } from "react"
import { TextInput } from "@/ui/fields/text-input"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const TYPING_PAUSE = 500

interface AdvancedSearchTitleInputProps {
    /** Initial text of the field. */
    title: string | undefined
    /** Called with the text when the user pauses typing. */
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
            // Focus without scrolling, so that going back restores the user's scroll position.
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
