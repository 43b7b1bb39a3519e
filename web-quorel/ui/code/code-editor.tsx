import { useId } from "react"
import { BasicField, type FieldFrameProps, splitFieldFrameProps } from "@/ui/fields/field-frame"
import { withValueBinding } from "@/ui/form/form-binding"
import { cn } from "@/ui/foundation/class-names"
import { place } from "@/ui/layout/place"
import type { CodeLanguage } from "./code-languages"

export type CodeEditorProps = FieldFrameProps & {
    /** Accessible name for an editor without a `label`. */
    "aria-label"?: string
    language: CodeLanguage
    value?: string
    onValueChange?: (value: string) => void
    placeholder?: string
    /** Earlier version of the text. If set, the changes since then are highlighted. */
    original?: string
    /** Classes for the box around the code. Set the editor's height here. */
    className?: string
}

/** Loads when the first editor is rendered, because the editor library is large. */
const CodeMirrorEditor = place(() => import("./code-mirror-editor").then((module) => module.CodeMirrorEditor))

export function CodeEditor(props: CodeEditorProps) {
    const [{ className, value = "", onValueChange, ...surface }, frame] = splitFieldFrameProps(props, useId())
    return (
        // A click on a label only focuses native controls, so focus the editor here.
        <BasicField {...frame} labelProps={{ onClick: () => document.getElementById(frame.id)?.focus() }}>
            <div
                data-error={Boolean(frame.error)}
                className={cn(
                    "h-64 overflow-hidden rounded-lg border bg-paper-lighter bg-(image:--sheen) transition-colors focus-within:border-white/30 hover:border-border-strong data-[error=true]:border-red-400",
                    className,
                )}
            >
                <CodeMirrorEditor {...surface} frame={frame} value={value} onChange={onValueChange} />
            </div>
        </BasicField>
    )
}

export const CodeField = withValueBinding(CodeEditor)
