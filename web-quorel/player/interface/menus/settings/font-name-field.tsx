import { useState } from "react"
import { Button } from "@/ui/feedback/button"
import { PlayerMenuTextInput } from "../menu-parts"

interface FontNameFieldProps {
    label: string
    help: string
    stored: string
    onSave: (fontName: string) => void
}

/** Saves a font name only on request, because unfinished names don't match a font. */
export function FontNameField({ label, help, stored, onSave }: FontNameFieldProps) {
    const [fontName, setFontName] = useState(stored)
    return (
        <>
            <PlayerMenuTextInput label={label} help={help} value={fontName} onValueChange={setFontName} />
            <Button intent="gray-subtle" size="sm" onClick={() => onSave(fontName)}>
                Save
            </Button>
        </>
    )
}
