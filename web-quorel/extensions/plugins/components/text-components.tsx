/*
 * Shows a plugin's texts, images, alerts and badges. Properties arrive unchecked and pass through
 * the `as…` functions first, so one of the wrong type is left out or replaced by a fallback
 * instead of breaking the render.
 */
import { Alert, type AlertProps } from "@/ui/feedback/alert"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { PluginComponentRenderer } from "./plugin-component-renderer"
import { asNodes, asStyle, asText, asVariant } from "./plugin-properties"
import type { PluginProperties } from "./plugin-registry"

export function PluginText({ text, className, style }: PluginProperties) {
    return (
        <p className={cn("w-full break-all", asText(className))} style={asStyle(style)}>
            {asText(text)}
        </p>
    )
}

/**
 * The text comes before the child nodes; a span can have either, both or neither.
 */
export function PluginSpan({ text, items, className, style }: PluginProperties) {
    return (
        <span className={asText(className)} style={asStyle(style)}>
            {asText(text)}
            <PluginComponentRenderer data={asNodes(items)} />
        </span>
    )
}

/**
 * A missing `alt` becomes an empty one, which marks the image as decorative for screen readers.
 */
export function PluginImage({ src, alt, width, height, className, style }: PluginProperties) {
    return (
        <img
            src={asText(src)}
            alt={asText(alt) ?? ""}
            width={asText(width)}
            height={asText(height)}
            className={asText(className)}
            style={asStyle(style)}
        />
    )
}

/**
 * The fallback "info" applies if `intent` is missing, empty or not a string; an unknown name is
 * passed on as it is.
 */
export function PluginAlert({ title, description, intent, className }: PluginProperties) {
    return (
        <Alert
            title={asText(title)}
            description={asText(description)}
            intent={asVariant<NonNullable<AlertProps["intent"]>>(intent, "info")}
            className={asText(className)}
        />
    )
}

export function PluginBadge({ text, intent, size, className }: PluginProperties) {
    return (
        <Badge
            intent={asVariant<NonNullable<BadgeProps["intent"]>>(intent, "gray")}
            size={asVariant<NonNullable<BadgeProps["size"]>>(size, "md")}
            className={asText(className)}
        >
            {asText(text)}
        </Badge>
    )
}
