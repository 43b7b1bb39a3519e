import type { CSSProperties } from "react"
import type { PluginComponents } from "@/core/records/plugin-component"
import { isAllowedLinkUrl } from "@/ui/foundation/allowed-link-url"

/**
 * Plugins can send properties of any type. These functions return undefined, or a fallback, for values of the wrong
 * type, because React throws if a text is an object or a style is a string.
 */

export function asText(value: unknown): string | undefined {
    return typeof value === "string" || typeof value === "number" ? String(value) : undefined
}

export function asLink(value: unknown): string | undefined {
    const address = asText(value)
    return address !== undefined && isAllowedLinkUrl(address) ? address : undefined
}

export function asStyle(value: unknown): CSSProperties | undefined {
    return typeof value === "object" && !Array.isArray(value) ? (value ?? undefined) : undefined
}

/** Returns the name of a variant, such as the size "sm", even if the component has no styles for this name. */
export function asVariant<Look extends string>(value: unknown, fallback: Look): Look {
    return typeof value === "string" && value ? (value as Look) : fallback
}

export function asNodes(value: unknown): PluginComponents | undefined {
    return typeof value === "object" ? ((value as PluginComponents | null) ?? undefined) : undefined
}
