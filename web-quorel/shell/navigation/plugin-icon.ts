import { type ComponentType, createElement } from "react"
import { place } from "@/ui/layout/place"
import type { MarkupIconProps } from "@/ui/media/markup-icon"

const SVG_DATA_URL = "data:image/svg+xml;base64,"

const MarkupIcon = place<MarkupIconProps>(
    () => import("@/ui/media/markup-icon").then((module) => module.MarkupIcon),
    createElement("span", { className: "size-5" }),
)

export function createPluginIcon(icon: string): ComponentType<{ className?: string }> {
    const markup = readIconMarkup(icon)
    return ({ className }) => createElement(MarkupIcon, { markup, className })
}

/**
 * Returns the icon's SVG markup. Plugins send the markup itself or its base64 encoding, with or without the start of a
 * data URL.
 */
export function readIconMarkup(icon: string): string {
    const text = icon.trim()
    if (text.startsWith("<svg")) return text
    try {
        const bytes = Uint8Array.from(atob(text.replace(SVG_DATA_URL, "")), (character) => character.charCodeAt(0))
        return new TextDecoder().decode(bytes)
    } catch {
        return text
    }
}
