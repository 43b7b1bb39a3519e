import type { MouseEvent } from "react"
import { asButton } from "@/ui/foundation/as-button"
import { cn } from "@/ui/foundation/class-names"
import { PluginComponentRenderer } from "./plugin-component-renderer"
import { asNodes, asStyle, asText } from "./plugin-properties"
import type { PluginProperties } from "./plugin-registry"
import { usePluginHandler } from "./use-plugin-handler"

export function PluginFlex({ items, direction = "row", gap, className, style }: PluginProperties) {
    const layout = { gap: `${Number(gap ?? 2) * 0.25}rem`, flexDirection: asText(direction) }
    return (
        <div className={cn("flex", asText(className))} style={asStyle({ ...asStyle(style), ...layout })}>
            <ItemList items={items} />
        </div>
    )
}

export function PluginStack(props: PluginProperties) {
    const { items, gap, className, style } = props
    return <PluginFlex items={items} direction="column" gap={gap} className={className} style={style} />
}

export function PluginDiv({ items, onClick, className, style }: PluginProperties) {
    const trigger = usePluginHandler()

    function handleClick({ currentTarget, target }: MouseEvent<HTMLElement>): void {
        // Ignore clicks in dialogs and menus that were opened from inside this element. React reports them here,
        // although they are elsewhere in the DOM.
        if (currentTarget.contains(target as Element)) trigger(onClick)
    }

    return (
        <div
            {...asButton(onClick ? handleClick : undefined)}
            className={cn("relative", Boolean(onClick) && "cursor-pointer focus-ring", asText(className))}
            style={asStyle(style)}
        >
            <ItemList items={items} />
        </div>
    )
}

function ItemList({ items }: { items: unknown }) {
    return Array.isArray(items) && <PluginComponentRenderer data={items} />
}

export function PluginParagraph({ items, className, style }: PluginProperties) {
    return (
        <p className={cn("w-full", asText(className))} style={asStyle(style)}>
            <PluginComponentRenderer data={asNodes(items)} />
        </p>
    )
}
