import CodeMirror, { type BasicSetupOptions, EditorView } from "@uiw/react-codemirror"
import { use, useMemo } from "react"
import { describedByFrame, type FieldFrame, labelledByFrame } from "@/ui/fields/field-frame"
import { compareCode } from "./code-comparison"
import { type CodeLanguage, loadCodeLanguage } from "./code-languages"
import { CODE_THEME } from "./code-theme"

/** Disables the editor's shortcuts for search and linting, because they could conflict with those of the page. */
const SETUP: BasicSetupOptions = { searchKeymap: false, lintKeymap: false }

interface CodeSurfaceProps {
    frame: FieldFrame
    "aria-label"?: string
    language: CodeLanguage
    value: string
    onChange?: (value: string) => void
    placeholder?: string
    original?: string
}

export function CodeMirrorEditor({
    frame,
    "aria-label": name,
    language,
    value,
    onChange,
    placeholder,
    original,
}: CodeSurfaceProps) {
    const attributes = JSON.stringify({
        id: frame.id,
        "aria-label": name,
        ...labelledByFrame(frame),
        ...describedByFrame(frame),
    })
    const grammar = use(loadCodeLanguage(language))
    const setup = useMemo(() => ({ ...SETUP, foldGutter: language === "json" }), [language])
    const extensions = useMemo(
        () => [
            grammar,
            EditorView.lineWrapping,
            EditorView.contentAttributes.of(JSON.parse(attributes)),
            CODE_THEME,
            original === undefined ? [] : compareCode(original),
        ],
        [grammar, attributes, original],
    )
    return (
        <CodeMirror
            value={value}
            onChange={onChange}
            placeholder={placeholder}
            readOnly={frame.disabled || frame.readonly}
            extensions={extensions}
            basicSetup={setup}
            theme="none"
            // The Tab key moves the focus to the next field instead of indenting.
            indentWithTab={false}
            height="100%"
            className="fade-in h-full animate-in duration-150"
        />
    )
}
