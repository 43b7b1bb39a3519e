import { type Dispatch, type SetStateAction, useState } from "react"
import { useGetExtensionPayload, useUpdateExtensionCode } from "@/core/api/extension-management"
import type { Extension } from "@/core/records/extension"
import { CodeEditor } from "@/ui/code/code-editor"
import type { CodeLanguage } from "@/ui/code/code-languages"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { Modal, type ModalProps } from "@/ui/overlays/modal"
import { useOpenState } from "@/ui/overlays/open-state"

interface ExtensionCodeProps {
    extension: Extension
    isReadOnly?: boolean
    /** Code of an available update. If set, the dialog compares it with the installed code. */
    updatedCode?: string
}

type ExtensionCodeModalProps = ExtensionCodeProps & Pick<ModalProps, "trigger" | "open" | "onOpenChange">

export function ExtensionCodeModal({ trigger, open, onOpenChange, ...code }: ExtensionCodeModalProps) {
    const { payload } = code.extension
    const [isOpen, changeOpen] = useOpenState({ open, onOpenChange })
    const [saved, setSaved] = useResettingState(payload, payload)
    const [typed, setTyped] = useState<string>()
    return (
        <Modal
            open={isOpen}
            onOpenChange={(willOpen) => {
                changeOpen(willOpen)
                if (willOpen) setTyped(undefined)
            }}
            title="Code"
            trigger={trigger}
            contentClass="max-w-7xl"
            // Closing the dialog by accident would discard unsaved code.
            onInteractOutside={(event) => !code.isReadOnly && event.preventDefault()}
            onEscapeKeyDown={(event) => typed !== undefined && event.preventDefault()}
        >
            <ExtensionCode {...code} {...{ saved, setSaved, typed, setTyped }} />
        </Modal>
    )
}

interface KnownCode {
    /** The code from the extension list, or a newer version that was saved in this dialog. */
    saved: Extension["payload"]
    setSaved: (code: string) => void
    /** The edited code. Undefined if there are no unsaved changes. */
    typed: string | undefined
    setTyped: Dispatch<SetStateAction<string | undefined>>
}

function ExtensionCode(props: ExtensionCodeProps & KnownCode) {
    const { extension, isReadOnly = false, updatedCode, saved, setSaved, typed, setTyped } = props
    const { id, name } = extension
    const { data: installed, isLoading } = useGetExtensionPayload(id ?? "", { ignoresCachedData: true })
    const { mutate: update, isPending } = useUpdateExtensionCode()
    // `stored` is the code that was last loaded or saved. Unsaved changes are in `typed`, so that new data from the
    // server doesn't overwrite them.
    const loaded = installed || saved || ""
    const [stored, setStored] = useResettingState(loaded, loaded)
    const text = typed ?? stored

    function save(): void {
        if (!text || text === stored) return
        update(
            { id: id ?? "", payload: text },
            {
                onSuccess: () => {
                    setStored(text)
                    setSaved(text)
                    setTyped((latest = stored) => (latest === text ? undefined : latest))
                },
            },
        )
    }

    if (isLoading) return <LoadingSpinner />
    return (
        <div className="min-w-0 space-y-4">
            <p className="font-semibold">{name}</p>
            {!isReadOnly && (
                <div className="flex flex-wrap items-center justify-between gap-2">
                    <p className="text-muted text-sm">You can edit the code of the extension here.</p>
                    <Button intent="white" loading={isPending} onClick={save}>
                        Save
                    </Button>
                </div>
            )}
            {updatedCode === undefined ? (
                <ExtensionCodeEditor
                    language={extension.language}
                    value={text}
                    isReadOnly={isReadOnly}
                    onValueChange={(code) => setTyped(code === stored ? undefined : code)}
                />
            ) : (
                <ExtensionCodeDiffView language={extension.language} before={text} after={updatedCode} />
            )}
        </div>
    )
}

const EDITOR_HEIGHT = "h-[75dvh]"

interface ExtensionCodeEditorProps {
    language: Extension["language"]
    value: string
    isReadOnly?: boolean
    onValueChange: (value: string) => void
}

function ExtensionCodeEditor({ language, value, isReadOnly, onValueChange }: ExtensionCodeEditorProps) {
    return (
        <CodeEditor
            aria-label="Code"
            language={getCodeLanguage(language)}
            value={value}
            readonly={isReadOnly}
            onValueChange={onValueChange}
            className={EDITOR_HEIGHT}
        />
    )
}

interface ExtensionCodeDiffViewProps {
    language: Extension["language"]
    before: string
    after: string
}

function ExtensionCodeDiffView({ language, before, after }: ExtensionCodeDiffViewProps) {
    return (
        <CodeEditor
            aria-label="Changed code"
            language={getCodeLanguage(language)}
            original={normalizeCode(before)}
            value={normalizeCode(after)}
            readonly
            className={EDITOR_HEIGHT}
        />
    )
}

const BYTE_ORDER_MARK = /^\uFEFF/

/** Removes the byte order mark and unifies line endings, so that the comparison doesn't show them as changes. */
function normalizeCode(text: string): string {
    return text.replace(BYTE_ORDER_MARK, "").replace(/\r\n?/g, "\n")
}

function getCodeLanguage(language: string | null | undefined): CodeLanguage {
    const known = language?.toLowerCase()
    return known === "go" || known === "typescript" ? known : "javascript"
}
