import { useId, useMemo } from "react"
import { markPluginNodes } from "@/ui/overlays/closed-to-plugins"
import { asText } from "./plugin-properties"
import type { PluginProperties } from "./plugin-registry"
import { scopeStyleSheet } from "./scope-style-sheet"

/** Applies a plugin's CSS to the siblings that follow this component and to their descendants. */
export function PluginStyleSheet({ css }: PluginProperties) {
    const scopeId = useId().replaceAll(":", "_")
    const rules = asText(css) ?? ""
    const scopedRules = useMemo(() => scopeStyleSheet(rules, `[data-css-scope="${scopeId}"]`), [rules, scopeId])
    return (
        <>
            {scopedRules && <style ref={noteStyleSheet}>{scopedRules}</style>}
            <span data-css-scope={scopeId} style={{ display: "none" }} />
        </>
    )
}

/**
 * Lets the client disable the style sheet: rules that it loads with `@import` aren't scoped and affect the whole page.
 */
function noteStyleSheet(element: HTMLStyleElement | null): void {
    if (element) markPluginNodes([element])
}
