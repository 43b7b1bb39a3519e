import { useAtomValue } from "jotai"
import { useMemo, useState } from "react"
import { flushSync } from "react-dom"
import { useKeyBinding } from "@/core/browser/use-key-binding"
import type { PluginCommandPaletteInfo } from "@/core/records/plugin-modal"
import type { ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import { tovCommandShortcutsAtom } from "@/core/state/tov-command"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { CommandEmpty, CommandGroup, CommandItem } from "@/ui/overlays/command-menu"
import { CommandPalette } from "@/ui/overlays/command-palette"
import { PluginTree } from "../components/places"
import {
    usePluginCommandPaletteClosedEvent,
    usePluginCommandPaletteCloseListener,
    usePluginCommandPaletteGetInputListener,
    usePluginCommandPaletteInputEvent,
    usePluginCommandPaletteItemSelectedEvent,
    usePluginCommandPaletteOpenedEvent,
    usePluginCommandPaletteOpenListener,
    usePluginCommandPaletteSetInputListener,
    usePluginCommandPaletteUpdatedListener,
    usePluginRenderCommandPaletteEvent,
} from "../events/command-palette-events"
import { usePluginContentRequest } from "../use-plugin-content-request"
import { groupPaletteItems } from "./palette-items"

interface PluginCommandPaletteProps {
    extensionId: string
    info: PluginCommandPaletteInfo
}

export function PluginCommandPalette({ extensionId, info }: PluginCommandPaletteProps) {
    const [isOpen, setIsOpen] = useState(false)
    const [input, setInput] = useState("")
    const { items, placeholder } = usePaletteContent(extensionId, info)
    const groups = useMemo(() => groupPaletteItems(items, input), [items, input])
    const { sendCommandPaletteItemSelectedEvent } = usePluginCommandPaletteItemSelectedEvent()

    // The client's own palette takes precedence if the user has assigned the same shortcut to it.
    const isTaken = useAtomValue(tovCommandShortcutsAtom).includes(info.keyboardShortcut)
    useKeyBinding(isTaken ? null : info.keyboardShortcut, () => {
        setInput("")
        setIsOpen(true)
        return false
    })
    useReportOpenState(extensionId, isOpen, () => setInput(""))
    usePluginPaletteRequests(extensionId, { input, setInput, setIsOpen })

    return (
        <CommandPalette
            open={isOpen}
            onOpenChange={setIsOpen}
            input={input}
            onInputChange={setInput}
            placeholder={placeholder}
        >
            {items.length > 0 && <CommandEmpty>Nothing found</CommandEmpty>}
            {groups.map(([heading, shownItems]) => (
                <CommandGroup key={heading} heading={heading}>
                    {shownItems.map((item) => (
                        <CommandItem
                            key={item.id}
                            value={String(item.id) || item.value || undefined}
                            // Lets the plugin's components truncate their text.
                            className="*:min-w-0"
                            onSelect={() => sendCommandPaletteItemSelectedEvent({ itemId: item.id }, extensionId)}
                        >
                            {item.label || <PluginTree data={item.components} extensionId={extensionId} />}
                        </CommandItem>
                    ))}
                </CommandGroup>
            ))}
        </CommandPalette>
    )
}

function usePaletteContent(extensionId: string, info: PluginCommandPaletteInfo) {
    const [content, setContent] = useState<ServerPluginEvents["command-palette:updated"]>({
        items: [],
        placeholder: info.placeholder,
    })
    usePluginCommandPaletteUpdatedListener(setContent, extensionId)
    return content
}

/** Notifies the plugin when its palette opens or closes, and requests its items when it opens. */
function useReportOpenState(extensionId: string, isOpen: boolean, onClose: () => void): void {
    const { sendCommandPaletteOpenedEvent } = usePluginCommandPaletteOpenedEvent()
    const { sendRenderCommandPaletteEvent } = usePluginRenderCommandPaletteEvent()
    const { sendCommandPaletteClosedEvent } = usePluginCommandPaletteClosedEvent()

    usePluginContentRequest(
        () => {
            if (!isOpen) return
            sendCommandPaletteOpenedEvent({}, extensionId)
            sendRenderCommandPaletteEvent({}, extensionId)
        },
        [isOpen],
        extensionId,
    )

    useUpdateEffect(() => {
        if (isOpen) return
        onClose()
        sendCommandPaletteClosedEvent({}, extensionId)
    }, [isOpen])
}

interface PaletteState {
    input: string
    setInput: (input: string) => void
    setIsOpen: (isOpen: boolean) => void
}

function usePluginPaletteRequests(extensionId: string, { input, setInput, setIsOpen }: PaletteState): void {
    const { sendCommandPaletteInputEvent } = usePluginCommandPaletteInputEvent()

    const open = useLatestCallback(() => setIsOpen(true))
    usePluginCommandPaletteOpenListener(open, extensionId)

    const close = useLatestCallback(() => setIsOpen(false))
    usePluginCommandPaletteCloseListener(close, extensionId)

    const fill = useLatestCallback(({ value }: ServerPluginEvents["command-palette:set-input"]) => {
        // Render immediately, because the plugin may request the input right after setting it.
        flushSync(() => setInput(value))
    })
    usePluginCommandPaletteSetInputListener(fill, extensionId)

    const tellInput = useLatestCallback(() => sendCommandPaletteInputEvent({ value: input }, extensionId))
    usePluginCommandPaletteGetInputListener(tellInput, extensionId)
}
