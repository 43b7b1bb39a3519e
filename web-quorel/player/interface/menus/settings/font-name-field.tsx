import { useState } from "react"
import { Button } from "@/ui/feedback/button"
import { PlayerMenuTextInput } from "../menu-parts"

interface FontNameFieldProps {
    label: string
    help: string
    stored: string
    onSave: (fontName: string) => void
}

/** A font counts once its name is complete. */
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
