import { useState } from "react"
import { Button } from "@/ui/feedback/button"
import { PlayerMenuTextInput } from "../menu-parts"

interface FontNameFieldProps {
    label: string
    help: string
    stored: string
    onSave: (fontName: string) => void
}

/**
 * Text field for a font name. Only the button saves the name, because a name that is still being typed usually doesn't
 * match any font.
 */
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
