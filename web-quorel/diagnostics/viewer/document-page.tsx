import { FileUp, Trash2 } from "lucide-react"
import type { ReactNode } from "react"
import { BUTTON_STYLES, Button } from "@/ui/feedback/button"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { HIDDEN_INPUT_CLASS } from "@/ui/fields/input-parts"
import { cn } from "@/ui/foundation/class-names"
import { useFileDrop } from "./use-file-drop"

interface DocumentPageProps {
    title: string
    /** File extensions that the file picker offers, such as ".json,.zip". */
    fileTypes: string
    texts: { load: string; loadAnother: string; clear: string; drop: string }
    hasDocument: boolean
    onFile: (file: File) => void
    onClear: () => void
    children: ReactNode
}

/** A standalone page that shows a file. The user can select the file or drop it anywhere on the page. */
export function DocumentPage({ title, fileTypes, texts, hasDocument, onFile, onClear, children }: DocumentPageProps) {
    const { isDraggedOver, dropTarget } = useFileDrop(onFile)
    return (
        <main {...dropTarget} className="min-h-dvh space-y-stack px-gutter py-6">
            {/* Keep the buttons on the left. On the right, toasts would cover them. */}
            <header className="flex flex-wrap items-center gap-x-6 gap-y-4">
                <h1 className="font-bold text-2xl">{title}</h1>
                <div className="flex flex-wrap items-center gap-2">
                    <FilePicker fileTypes={fileTypes} onFile={onFile}>
                        {hasDocument ? texts.loadAnother : texts.load}
                    </FilePicker>
                    {hasDocument && (
                        <Button intent="gray-basic" leftIcon={<Trash2 />} onClick={onClear}>
                            {texts.clear}
                        </Button>
                    )}
                </div>
            </header>
            {children}
            {isDraggedOver && (
                <div className="pointer-events-none fixed inset-0 z-overlay flex flex-col items-center justify-center gap-3 bg-black/80 font-semibold text-lg">
                    <FileUp aria-hidden="true" className="size-10" />
                    {texts.drop}
                </div>
            )}
        </main>
    )
}

interface FilePickerProps {
    fileTypes: string
    onFile: (file: File) => void
    children: ReactNode
}

function FilePicker({ fileTypes, onFile, children }: FilePickerProps) {
    return (
        <label
            className={cn(
                BUTTON_STYLES.root({ intent: "gray-subtle" }),
                "relative gap-2 has-focus-visible:ring-2 has-focus-visible:ring-brand",
            )}
        >
            <FileUp aria-hidden="true" className="size-4" />
            {children}
            <input
                type="file"
                accept={fileTypes}
                className={HIDDEN_INPUT_CLASS}
                onChange={({ target }) => {
                    const file = target.files?.[0]
                    // Lets the user select the same file again after changing it.
                    target.value = ""
                    if (file) onFile(file)
                }}
            />
        </label>
    )
}

/** Shown while there is no document. */
export function DocumentPrompt({ children }: { children: ReactNode }) {
    return <EmptyNote className="py-16">{children}</EmptyNote>
}
