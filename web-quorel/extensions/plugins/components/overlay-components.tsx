import { type FocusEvent, type ReactElement, useLayoutEffect, useState } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { DropdownMenu, DropdownMenuItem, DropdownMenuLabel, DropdownMenuSeparator } from "@/ui/overlays/dropdown-menu"
import { Modal } from "@/ui/overlays/modal"
import { Popover } from "@/ui/overlays/popover"
import { Tooltip, type TooltipProps } from "@/ui/overlays/tooltip"
import { mayOpenAutomatically } from "../screen/tray-clicks"
import { usePluginTray } from "../tray/plugin-tray-context"
import { PluginComponentRenderer } from "./plugin-component-renderer"
import { asNodes, asText, asVariant } from "./plugin-properties"
import type { PluginProperties } from "./plugin-registry"
import { usePluginHandler } from "./use-plugin-handler"

export function PluginTooltip({ item, text, side, sideOffset }: PluginProperties) {
    if (!item) return null
    return (
        <Tooltip
            trigger={wrapTrigger(item)}
            side={asVariant<NonNullable<TooltipProps["side"]>>(side, "top")}
            sideOffset={Number(sideOffset) || undefined}
            open={text ? undefined : false}
        >
            {asText(text)}
        </Tooltip>
    )
}

export function PluginTreeModal(props: PluginProperties) {
    const { trigger, title, description, footer, items, onOpenChange, className } = props
    const [isOpen, setIsOpen] = useState(false)
    const triggerHandler = usePluginHandler()
    const { extensionId } = usePluginTray().trayIcon

    const openFirst = useLatestCallback(() => setIsOpen(Boolean(props.open) && mayOpenAutomatically(extensionId)))
    useLayoutEffect(openFirst, [openFirst])

    function changeOpen(open: boolean): void {
        setIsOpen(open)
        triggerHandler(onOpenChange, { open })
    }

    return (
        <Modal
            open={isOpen}
            onOpenChange={changeOpen}
            trigger={wrapTrigger(trigger)}
            title={asText(title)}
            description={asText(description)}
            footer={Boolean(footer) && <PluginComponentRenderer data={asNodes(footer)} />}
            contentClass={asText(className)}
        >
            <PluginComponentRenderer data={asNodes(items)} />
        </Modal>
    )
}

export function PluginPopover({ trigger, items, className }: PluginProperties) {
    return (
        <Popover trigger={wrapTrigger(trigger)} className={asText(className)}>
            <PluginComponentRenderer data={asNodes(items)} />
        </Popover>
    )
}

export function PluginDropdownMenu({ trigger, items, className }: PluginProperties) {
    return (
        <DropdownMenu trigger={wrapTrigger(trigger)} className={asText(className)}>
            <PluginComponentRenderer data={asNodes(items)} />
        </DropdownMenu>
    )
}

export function PluginDropdownMenuItem({ item, onClick, disabled, className }: PluginProperties) {
    const trigger = usePluginHandler()
    return (
        <DropdownMenuItem disabled={Boolean(disabled)} onSelect={() => trigger(onClick)} className={asText(className)}>
            <PluginComponentRenderer data={asNodes(item)} />
        </DropdownMenuItem>
    )
}

export function PluginDropdownMenuSeparator({ className }: PluginProperties) {
    return <DropdownMenuSeparator className={asText(className)} />
}

export function PluginDropdownMenuLabel({ label, className }: PluginProperties) {
    return <DropdownMenuLabel className={asText(className)}>{asText(label)}</DropdownMenuLabel>
}

/** Wraps the trigger of an overlay, because the overlay needs a single element and a plugin may send any nodes. */
function wrapTrigger(nodes: unknown): ReactElement<{ id?: string }> {
    return (
        // biome-ignore lint/a11y/noStaticElementInteractions: the interactive element is inside
        <div tabIndex={-1} onFocus={passFocusOn} className="w-fit outline-none">
            <PluginComponentRenderer data={asNodes(nodes)} />
        </div>
    )
}

/** Moves the focus from the wrapper to the button inside, because an overlay focuses the wrapper when it closes. */
function passFocusOn({ target, currentTarget }: FocusEvent<HTMLElement>): void {
    if (target === currentTarget) currentTarget.querySelector<HTMLElement>("button, a, [tabindex]")?.focus()
}
