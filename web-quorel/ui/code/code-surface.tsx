import { css } from "@codemirror/lang-css"
import { json } from "@codemirror/lang-json"
import CodeMirror, { type BasicSetupOptions, EditorView } from "@uiw/react-codemirror"
import { useMemo } from "react"
import { describedByFrame, type FieldFrame, labelledByFrame } from "@/ui/fields/field-frame"
import { CODE_LOOK } from "./code-look"

const LANGUAGES = { css, json }

/** Escape and the keys of the page keep their meaning. */
const SETUP: BasicSetupOptions = { foldGutter: false, searchKeymap: false, lintKeymap: false }

interface CodeSurfaceProps {
    frame: FieldFrame
    language: keyof typeof LANGUAGES
    value: string
    onChange?: (value: string) => void
    placeholder?: string
}

export function CodeSurface({ frame, language, value, onChange, placeholder }: CodeSurfaceProps) {
    const attributes = JSON.stringify({ id: frame.id, ...labelledByFrame(frame), ...describedByFrame(frame) })
    const extensions = useMemo(
        () => [
            LANGUAGES[language](),
            EditorView.lineWrapping,
            EditorView.contentAttributes.of(JSON.parse(attributes)),
            CODE_LOOK,
        ],
        [language, attributes],
    )
    return (
        <CodeMirror
            value={value}
            onChange={onChange}
            placeholder={placeholder}
            readOnly={frame.disabled || frame.readonly}
            extensions={extensions}
            basicSetup={SETUP}
            theme="none"
            // Tab goes on to the next field.
            indentWithTab={false}
            height="100%"
            className="fade-in h-full animate-in duration-150"
        />
    )
}
