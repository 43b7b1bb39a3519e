import { useId } from "react"
import { BasicField, type FieldFrameProps, splitFieldFrameProps } from "@/ui/fields/field-frame"
import { withValueBinding } from "@/ui/form/form-binding"
import { cn } from "@/ui/foundation/class-names"
import { place } from "@/ui/layout/place"
import type { CodeLanguage } from "./code-languages"

export type CodeEditorProps = FieldFrameProps & {
    /** Its name where no `label` is shown. */
    "aria-label"?: string
    language: CodeLanguage
    value?: string
    onValueChange?: (value: string) => void
    placeholder?: string
    /** An earlier text: what has changed since is marked. */
    original?: string
    /** Of the box that the code scrolls in. Its height belongs here. */
    className?: string
}

/** The editor itself is heavy: it loads when the first one is drawn. */
const CodeSurface = place(() => import("./code-surface").then((module) => module.CodeSurface))

export function CodeEditor(props: CodeEditorProps) {
    const [{ className, value = "", onValueChange, ...surface }, frame] = splitFieldFrameProps(props, useId())
    return (
        // A label reaches native controls only.
        <BasicField {...frame} labelProps={{ onClick: () => document.getElementById(frame.id)?.focus() }}>
            <div
                data-error={Boolean(frame.error)}
                className={cn(
                    "h-64 overflow-hidden rounded-lg border bg-paper-lighter bg-(image:--sheen) transition-colors focus-within:border-white/30 hover:border-border-strong data-[error=true]:border-red-400",
                    className,
                )}
            >
                <CodeSurface {...surface} frame={frame} value={value} onChange={onValueChange} />
            </div>
        </BasicField>
    )
}

export const CodeField = withValueBinding(CodeEditor)
