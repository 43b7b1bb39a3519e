import type { CSSProperties } from "react"
import type { PluginComponents } from "@/core/records/plugin-component"
import { isLinkAddress } from "@/ui/foundation/link-address"

/** Properties as their components need them. React throws at a record in place of a text, or a text as a style. */

export function asText(value: unknown): string | undefined {
    return typeof value === "string" || typeof value === "number" ? String(value) : undefined
}

export function asLink(value: unknown): string | undefined {
    const address = asText(value)
    return address !== undefined && isLinkAddress(address) ? address : undefined
}

export function asStyle(value: unknown): CSSProperties | undefined {
    return typeof value === "object" && !Array.isArray(value) ? (value ?? undefined) : undefined
}

/** One of a component's looks. Plugins may name others, which have no classes. */
export function asLook<Look extends string>(value: unknown, fallback: Look): Look {
    return typeof value === "string" && value ? (value as Look) : fallback
}

export function asNodes(value: unknown): PluginComponents | undefined {
    return typeof value === "object" ? ((value as PluginComponents | null) ?? undefined) : undefined
}
