import type { MouseEvent, ReactNode } from "react"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { asButton } from "@/ui/foundation/as-button"
import { cn } from "@/ui/foundation/class-names"
import { PluginComponentRenderer } from "./plugin-component-renderer"
import { asLink, asNodes, asStyle, asText, asVariant } from "./plugin-properties"
import type { PluginProperties } from "./plugin-registry"
import { usePluginHandler } from "./use-plugin-handler"

export function PluginButton(props: PluginProperties) {
    const { label, onClick, intent, size, loading, disabled, className, style } = props
    const trigger = usePluginHandler()
    return (
        <Button
            intent={asVariant<NonNullable<ButtonProps["intent"]>>(intent, "white-subtle")}
            size={asVariant<NonNullable<ButtonProps["size"]>>(size, "sm")}
            loading={Boolean(loading)}
            disabled={Boolean(disabled)}
            onClick={() => trigger(onClick)}
            className={asText(className)}
            style={asStyle(style)}
        >
            {asText(label) || "Button"}
        </Button>
    )
}

export function PluginAnchor({ text, ...props }: PluginProperties) {
    return (
        <Link {...props} event={{ href: props.href, text }}>
            {asText(text) || "Link"}
        </Link>
    )
}

export function PluginLink({ items, ...props }: PluginProperties) {
    return (
        <Link {...props} event={{ href: props.href }}>
            <PluginComponentRenderer data={asNodes(items)} />
        </Link>
    )
}

interface LinkProps extends PluginProperties {
    /** Data that the plugin's click handler receives. */
    event: PluginProperties
    children: ReactNode
}

function Link({ href, target, onClick, className, style, event, children }: LinkProps) {
    const trigger = usePluginHandler()
    const address = asLink(href)

    function handleClick(click: MouseEvent): void {
        click.preventDefault()
        trigger(onClick, event)
    }

    return (
        <a
            {...(onClick && !address ? asButton(handleClick) : undefined)}
            href={address}
            target={asText(target) || "_blank"}
            rel="noopener noreferrer"
            onClick={onClick ? handleClick : undefined}
            className={cn("cursor-pointer underline focus-ring", asText(className))}
            style={asStyle(style)}
        >
            {children}
        </a>
    )
}
