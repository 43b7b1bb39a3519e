import { Blocks, Download, KeyRound, type LucideIcon, Settings, ShieldQuestion, Terminal } from "lucide-react"
import { useId, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import { TovImage } from "@/ui/media/tov-image"
import { AnswerButton, ConsentModal } from "@/ui/overlays/consent-modal"
import { useInitialFocus } from "@/ui/overlays/use-initial-focus"
import type { ExtensionPrompt } from "../records/extension-prompt"

const KIND_ICONS: Partial<Record<string, LucideIcon>> = {
    auth: KeyRound,
    settings: Settings,
    extensions: Blocks,
    system: Terminal,
    download: Download,
}

const LONG_QUESTION = 60

const SHAKE = [
    { translate: "0", scale: 1 },
    { translate: "-16px", scale: 0.995 },
    { translate: "12px", scale: 0.998 },
    { translate: "-8px", scale: 1 },
    { translate: "5px", scale: 1 },
    { translate: "0", scale: 1 },
]

interface ExtensionPromptPanelProps {
    prompt: ExtensionPrompt
    onAnswer: (allowed: boolean) => void
}

export default function ExtensionPromptPanel({ prompt, onAnswer }: ExtensionPromptPanelProps) {
    const { kind, message, extension, action, resource, details, allowLabel, denyLabel } = prompt
    const question = message || `Allow the extension "${extension?.name || "Extension"}" to ${action || "continue"}?`
    const KindIcon = KIND_ICONS[kind ?? ""] ?? ShieldQuestion
    const questionId = useId()
    const { initialButton, focusInitial } = useInitialFocus()
    const content = useRef<HTMLDivElement>(null)
    const shake = useRef<Animation>(null)

    function refuseToClose(event: Event): void {
        event.preventDefault()
        if (prefersReducedMotion()) return
        shake.current?.cancel()
        const panel = content.current?.closest("[role=dialog]")
        shake.current = panel?.animate(SHAKE, { duration: 600, easing: "cubic-bezier(0.22, 1, 0.36, 1)" }) ?? null
    }

    return (
        <ConsentModal
            open
            onOpenChange={() => onAnswer(false)}
            hideCloseButton
            overlayClass="bg-black/70"
            contentClass="max-w-sm select-none"
            onOpenAutoFocus={focusInitial}
            onEscapeKeyDown={(event) => event.preventDefault()}
            onInteractOutside={refuseToClose}
            aria-labelledby={questionId}
        >
            <div key={prompt.id} ref={content} className="flex flex-col gap-5">
                <div className="relative flex size-14 items-center justify-center rounded-xl border bg-paper-lighter text-2xl">
                    <KindIcon />
                    {extension?.icon && (
                        <TovImage
                            src={extension.icon}
                            alt=""
                            width={24}
                            height={24}
                            className="absolute -right-1.5 -bottom-1.5 size-6 rounded-sm border bg-paper"
                        />
                    )}
                </div>
                <div className="flex flex-col gap-1.5">
                    <p className="text-muted text-sm">
                        {extension?.name || "An extension"} would like to perform the following action
                        {resource && ` on "${resource}"`}:
                    </p>
                    <p
                        id={questionId}
                        className={cn("font-bold", question.length > LONG_QUESTION ? "text-lg" : "text-xl")}
                    >
                        {question}
                    </p>
                </div>
                {!!details?.length && (
                    <ul
                        // biome-ignore lint/a11y/noNoninteractiveTabindex: the list must be scrollable by keyboard
                        tabIndex={0}
                        className="max-h-32 select-text space-y-1 overflow-y-auto rounded-lg border p-3 text-muted-highlight text-sm inset-focus-ring"
                    >
                        {details.map((detail, index) => (
                            // biome-ignore lint/suspicious/noArrayIndexKey: details can be equal, and their order never changes
                            <li key={index}>{detail}</li>
                        ))}
                    </ul>
                )}
                <div className="flex flex-col gap-2">
                    <AnswerButton ref={initialButton} intent="gray-subtle" onClick={() => onAnswer(false)}>
                        {denyLabel || "Don't Allow"}
                    </AnswerButton>
                    <AnswerButton intent="warning-subtle" onClick={() => onAnswer(true)}>
                        {allowLabel || "Allow"}
                    </AnswerButton>
                </div>
            </div>
        </ConsentModal>
    )
}
