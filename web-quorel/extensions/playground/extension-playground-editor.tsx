import { useAtom } from "jotai"
import { Copy, Play } from "lucide-react"
import { useEffect, useState } from "react"
import { useRunExtensionPlaygroundCode } from "@/core/api/extension-management"
import { copyToClipboard } from "@/core/browser/clipboard"
import { getErrorText } from "@/core/browser/error-text"
import { describeKeyPress, describeLatinKeyPress } from "@/core/browser/key-combination"
import { toast } from "@/core/browser/toast"
import { useIsMobile } from "@/core/browser/window-width"
import { CodeEditor } from "@/ui/code/code-editor"
import { Button } from "@/ui/feedback/button"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { Select } from "@/ui/fields/select"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { ResizableHandle, ResizablePanel, ResizablePanelGroup } from "@/ui/media/resizable-panels"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { PlaygroundInputs } from "./playground-inputs"
import { PlaygroundLogLine } from "./playground-log-line"
import {
    buildPlaygroundInputs,
    PLAYGROUND_PROVIDERS,
    type PlaygroundExtensionType,
    type PlaygroundMethod,
    type PlaygroundValues,
} from "./playground-methods"
import { extensionPlaygroundCodeAtom, extensionPlaygroundParamsAtom } from "./playground-params"

const TYPES = Object.entries(PLAYGROUND_PROVIDERS).map(([value, { label }]) => ({ value, label }))
const LANGUAGES = [
    { value: "typescript", label: "Typescript" },
    { value: "javascript", label: "Javascript" },
]
type Language = "typescript" | "javascript"

export function ExtensionPlaygroundEditor() {
    const [type, setType] = useState<PlaygroundExtensionType>("anime-torrent-provider")
    const [language, setLanguage] = useState<Language>("typescript")
    const [code, setCode] = useAtom(extensionPlaygroundCodeAtom)
    const { method, chooseMethod, inputs, fields } = usePlaygroundMethod(type)
    const { mutate, data: result, isPending } = useRunExtensionPlaygroundCode()
    const { isMobile } = useIsMobile()

    const run = useLatestCallback(() => mutate({ params: { type, language, code, function: method.name, inputs } }))
    useSaveShortcut(run)

    return (
        <div className="flex h-[calc(100dvh-5rem)] flex-col gap-4">
            <header className="flex flex-wrap items-center gap-2">
                <h1 className="mr-4 font-bold text-2xl">Playground</h1>
                <Select
                    aria-label="Type"
                    options={TYPES}
                    value={type}
                    onValueChange={(value) => setType(value as PlaygroundExtensionType)}
                    fieldClass="w-60"
                />
                <Select
                    aria-label="Language"
                    options={LANGUAGES}
                    value={language}
                    onValueChange={(value) => setLanguage(value as Language)}
                    fieldClass="w-40"
                />
                <Button leftIcon={<Play />} loading={isPending} className="ml-auto" onClick={run}>
                    {isPending ? "Running..." : "Run"}
                </Button>
            </header>
            {isMobile ? (
                <LuffyError>Your screen size is too small.</LuffyError>
            ) : (
                <ResizablePanelGroup
                    direction="horizontal"
                    autoSaveId="tov-extension-playground-1"
                    className="min-h-0 flex-1 overflow-hidden rounded-xl border"
                >
                    <ResizablePanel defaultSize={75}>
                        <ResizablePanelGroup direction="vertical" autoSaveId="tov-extension-playground-2">
                            <ResizablePanel defaultSize={75}>
                                <CodeEditor
                                    aria-label="Code"
                                    language={language}
                                    value={code}
                                    onValueChange={setCode}
                                    className="h-full rounded-none border-0"
                                    fieldClass="h-full"
                                />
                            </ResizablePanel>
                            <ResizableHandle withHandle />
                            <ResizablePanel defaultSize={25}>
                                <LogPane logs={result?.logs ?? ""} />
                            </ResizablePanel>
                        </ResizablePanelGroup>
                    </ResizablePanel>
                    <ResizableHandle withHandle />
                    <ResizablePanel defaultSize={25}>
                        <ResizablePanelGroup direction="vertical" autoSaveId="tov-extension-playground-3">
                            <ResizablePanel defaultSize={30} className="overflow-y-auto!">
                                <div className="space-y-4 p-4">
                                    <Select
                                        label="Method"
                                        options={PLAYGROUND_PROVIDERS[type].methods.map(({ name }) => ({
                                            value: name,
                                            label: name,
                                        }))}
                                        value={method.name}
                                        onValueChange={chooseMethod}
                                    />
                                    <PlaygroundInputs method={method} {...fields} />
                                </div>
                            </ResizablePanel>
                            <ResizableHandle withHandle />
                            <ResizablePanel defaultSize={70}>
                                <OutputPane value={result?.value ?? ""} />
                            </ResizablePanel>
                        </ResizablePanelGroup>
                    </ResizablePanel>
                </ResizablePanelGroup>
            )}
        </div>
    )
}

/** Returns the selected method of an extension type, with the stored values of its fields. */
function usePlaygroundMethod(type: PlaygroundExtensionType) {
    const { methods, params } = PLAYGROUND_PROVIDERS[type]
    const [first] = methods as [PlaygroundMethod]
    const [name, chooseMethod] = useResettingState(type, first.name)
    const method = methods.find((each) => each.name === name) ?? first

    const [allParams, setParams] = useAtom(extensionPlaygroundParamsAtom)
    const provider: { [name: string]: unknown } = allParams[params]
    const mediaId = allParams[params].mediaId
    const values = (provider[method.name] ?? {}) as PlaygroundValues
    const change = (member: string, value: unknown) =>
        setParams({ ...allParams, [params]: { ...allParams[params], [member]: value } })

    return {
        method,
        chooseMethod,
        inputs: buildPlaygroundInputs(method, mediaId, values),
        fields: {
            mediaId,
            onMediaIdChange: (id: number) => change("mediaId", id),
            values,
            onValueChange: (field: string, value: unknown) => change(method.name, { ...values, [field]: value }),
        },
    }
}

/** Calls `act` on Ctrl+S or Cmd+S anywhere on the page, including the editor. */
function useSaveShortcut(act: () => void): void {
    useEffect(() => {
        const onKeyDown = (event: KeyboardEvent) => {
            const combination = describeLatinKeyPress(event) ?? describeKeyPress(event)
            if (combination !== "ctrl+s" && combination !== "meta+s") return
            event.preventDefault()
            if (!event.repeat) act()
        }
        document.addEventListener("keydown", onKeyDown)
        return () => document.removeEventListener("keydown", onKeyDown)
    }, [act])
}

function LogPane({ logs }: { logs: string }) {
    const lines = logs.split("\n").filter((line) => line.trim())
    return (
        <div className="h-full select-text overflow-y-auto font-mono text-xs *:even:bg-white/3">
            {lines.map((line, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: the lines have no state
                <PlaygroundLogLine key={index} line={line} />
            ))}
        </div>
    )
}

function OutputPane({ value }: { value: string }) {
    async function copy(): Promise<void> {
        if (!value) {
            toast.warning("No output to copy")
            return
        }
        try {
            await copyToClipboard(value)
            toast.success("Copied to clipboard")
        } catch (error) {
            toast.error(`Failed to copy output: ${getErrorText(error)}`)
        }
    }

    return (
        <div className="flex h-full flex-col">
            <header className="flex items-center justify-between border-b px-4 py-2">
                <h2 className="font-semibold text-sm">Output</h2>
                <NamedIconButton label="Copy" intent="gray-basic" size="sm" icon={<Copy />} onClick={copy} />
            </header>
            <div className="wrap-anywhere min-h-0 flex-1 select-text overflow-y-auto whitespace-pre-wrap font-mono text-xs *:even:bg-white/3">
                {value.split("\n").map((line, index) => (
                    // biome-ignore lint/suspicious/noArrayIndexKey: the lines have no state
                    <p key={index} className="min-h-6 px-2 py-1">
                        {line}
                    </p>
                ))}
            </div>
        </div>
    )
}
