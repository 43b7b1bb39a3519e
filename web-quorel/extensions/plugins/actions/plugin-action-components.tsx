import type { ReactNode } from "react"
import type { PluginActionItem } from "@/core/records/plugin-action"
import { EpisodeActionsMenu } from "@/entry/episodes/episode-actions-menu"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import { ContextMenuItem, ContextMenuSeparator } from "@/ui/overlays/context-menu"
import { DropdownMenuItem, DropdownMenuSeparator } from "@/ui/overlays/dropdown-menu"
import { Tooltip } from "@/ui/overlays/tooltip"

export type OwnedActionItem = PluginActionItem & { extensionId: string }

export interface PluginActionsProps {
    /** Never empty, so menus can always add a separator before the items. */
    items: OwnedActionItem[]
    onPick: (item: OwnedActionItem) => void
}

export function PageButtons({ items, onPick }: PluginActionsProps) {
    return eachItem(items, (item) => <PageButton item={item} onPick={onPick} />)
}

function PageButton({ item, onPick }: { item: OwnedActionItem } & Pick<PluginActionsProps, "onPick">) {
    const button = (
        <Button
            intent={(item.intent || "gray-subtle") as ButtonProps["intent"]}
            style={item.style}
            loading={item.loading}
            disabled={item.disabled}
            onClick={() => onPick(item)}
        >
            {getLabel(item)}
        </Button>
    )
    if (!item.tooltipText) return button
    // A disabled button fires no pointer events, so the tooltip needs a wrapper.
    return <Tooltip trigger={<div>{button}</div>}>{item.tooltipText}</Tooltip>
}

export function DropdownItems(actions: PluginActionsProps) {
    return (
        <>
            <DropdownMenuSeparator />
            <MenuItems {...actions} Item={DropdownMenuItem} />
        </>
    )
}

export function ContextMenuItems(actions: PluginActionsProps) {
    return (
        <>
            <ContextMenuSeparator />
            <MenuItems {...actions} Item={ContextMenuItem} />
        </>
    )
}

/**
 * Menu items for an episode. With `isDropdownMenu`, they get their own menu; otherwise they are part of the episode's
 * menu.
 */
export function EpisodeItems({ isDropdownMenu, ...actions }: PluginActionsProps & { isDropdownMenu: boolean }) {
    if (!isDropdownMenu) return <DropdownItems {...actions} />
    return (
        <EpisodeActionsMenu>
            <MenuItems {...actions} Item={DropdownMenuItem} />
        </EpisodeActionsMenu>
    )
}

type MenuItemsProps = PluginActionsProps & { Item: typeof DropdownMenuItem | typeof ContextMenuItem }

function MenuItems({ items, onPick, Item }: MenuItemsProps) {
    return eachItem(items, (item) => (
        <Item style={item.style} disabled={item.disabled} onSelect={() => onPick(item)}>
            {getLabel(item)}
        </Item>
    ))
}

/** Renders each item in its own error boundary, so that an item with an invalid style doesn't remove the others. */
function eachItem(items: OwnedActionItem[], draw: (item: OwnedActionItem) => ReactNode): ReactNode {
    return items.map((item) => (
        <ErrorBoundary key={`${item.extensionId}/${item.id}`} fallback={Nothing} resetKey={item}>
            {draw(item)}
        </ErrorBoundary>
    ))
}

function getLabel({ label }: OwnedActionItem): string {
    return label || "???"
}

function Nothing() {
    return null
}
