import { type MouseEvent, useEffect, useMemo, useState } from "react"
import { flushSync } from "react-dom"
import { isEditableTarget } from "@/core/browser/editable-target"
import { useKeyBinding } from "@/core/browser/use-key-binding"
import { usePathname } from "@/core/navigation/router"
import type { PluginCommandPaletteInfo, PluginCommandPaletteItem } from "@/core/records/plugin-modal"
import type { ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import {
    CommandDialog,
    CommandEmpty,
    CommandGroup,
    CommandInput,
    CommandItem,
    CommandList,
} from "@/ui/overlays/command-menu"
import { useCommandListStart } from "@/ui/overlays/use-command-list-start"
import { PluginTree } from "../components/places"
import { asText } from "../components/plugin-properties"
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
import { groupPaletteItems } from "./palette-items"

interface PluginCommandPaletteProps {
    extensionId: string
    info: PluginCommandPaletteInfo
}

export function PluginCommandPalette({ extensionId, info }: PluginCommandPaletteProps) {
    const [isOpen, setIsOpen] = useState(false)
    const [input, setInput] = useState("")
    const [selectedValue, setSelectedValue] = useState("")
    const { items, placeholder } = usePaletteContent(extensionId, info)
    const groups = useMemo(() => groupPaletteItems(items, input), [items, input])
    const { listRef, goToStart } = useCommandListStart(setSelectedValue)
    const pathname = usePathname()
    const { sendCommandPaletteItemSelectedEvent } = usePluginCommandPaletteItemSelectedEvent()

    useKeyBinding(info.keyboardShortcut, () => {
        setInput("")
        setIsOpen(true)
        return false
    })
    useReportedOpening(extensionId, isOpen, () => setInput(""))
    usePluginWishes(extensionId, { input, setInput, setIsOpen })

    // biome-ignore lint/correctness/useExhaustiveDependencies: other items or another page have another start
    useEffect(goToStart, [groups, pathname])

    return (
        <CommandDialog
            open={isOpen}
            onOpenChange={setIsOpen}
            overlayClass="bg-black/30"
            contentClass="max-w-2xl"
            commandClass="h-[300px]"
            commandProps={{ value: selectedValue, onValueChange: setSelectedValue }}
        >
            <CommandInput value={input} onValueChange={setInput} placeholder={placeholder} />
            <CommandList ref={listRef} onMouseDown={keepFocusInField}>
                {items.length > 0 && <CommandEmpty>Nothing found</CommandEmpty>}
                {groups.map(([heading, shownItems]) => (
                    <CommandGroup key={heading} heading={heading}>
                        {shownItems.map((item) => (
                            <CommandItem
                                key={item.id}
                                value={asText(item.value)}
                                // What the plugin draws may shorten its texts to the line.
                                className="*:min-w-0"
                                onSelect={() =>
                                    sendCommandPaletteItemSelectedEvent({ itemId: item.id ?? "" }, extensionId)
                                }
                            >
                                {asText(item.label) || <PluginTree data={item.components} extensionId={extensionId} />}
                            </CommandItem>
                        ))}
                    </CommandGroup>
                ))}
            </CommandList>
        </CommandDialog>
    )
}

function usePaletteContent(extensionId: string, info: PluginCommandPaletteInfo) {
    const [content, setContent] = useState(() => ({
        items: [] as PluginCommandPaletteItem[],
        placeholder: asText(info.placeholder) ?? "",
    }))
    const update = useLatestCallback((payload: ServerPluginEvents["command-palette:updated"]) => {
        setContent({ items: payload.items ?? [], placeholder: asText(payload.placeholder) ?? "" })
    })
    usePluginCommandPaletteUpdatedListener(update, extensionId)
    return content
}

/** The plugin hears that its palette is open, and is asked for what stands in it. */
function useReportedOpening(extensionId: string, isOpen: boolean, onClose: () => void): void {
    const { sendCommandPaletteOpenedEvent } = usePluginCommandPaletteOpenedEvent()
    const { sendRenderCommandPaletteEvent } = usePluginRenderCommandPaletteEvent()
    const { sendCommandPaletteClosedEvent } = usePluginCommandPaletteClosedEvent()

    useUpdateEffect(() => {
        if (isOpen) {
            sendCommandPaletteOpenedEvent({}, extensionId)
            sendRenderCommandPaletteEvent({}, extensionId)
        } else {
            onClose()
            sendCommandPaletteClosedEvent({}, extensionId)
        }
    }, [isOpen])
}

interface PaletteState {
    input: string
    setInput: (input: string) => void
    setIsOpen: (isOpen: boolean) => void
}

function usePluginWishes(extensionId: string, { input, setInput, setIsOpen }: PaletteState): void {
    const { sendCommandPaletteInputEvent } = usePluginCommandPaletteInputEvent()

    const open = useLatestCallback(() => setIsOpen(true))
    usePluginCommandPaletteOpenListener(open, extensionId)

    const close = useLatestCallback(() => setIsOpen(false))
    usePluginCommandPaletteCloseListener(close, extensionId)

    const fill = useLatestCallback(({ value }: ServerPluginEvents["command-palette:set-input"]) => {
        // At once: the plugin may ask for it in its next breath.
        flushSync(() => setInput(asText(value) ?? ""))
    })
    usePluginCommandPaletteSetInputListener(fill, extensionId)

    const tellInput = useLatestCallback(() => sendCommandPaletteInputEvent({ value: input }, extensionId))
    usePluginCommandPaletteGetInputListener(tellInput, extensionId)
}

/** A row that is clicked may leave the palette open, for more to be typed. */
function keepFocusInField(event: MouseEvent): void {
    if (!isEditableTarget(event.target)) event.preventDefault()
}
