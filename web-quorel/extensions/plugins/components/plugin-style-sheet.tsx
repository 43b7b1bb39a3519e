import { useId, useMemo } from "react"
import { noteOutsideNodes } from "@/ui/overlays/closed-to-plugins"
import { asText } from "./plugin-properties"
import type { PluginProperties } from "./plugin-registry"
import { scopeStyleSheet } from "./scope-style-sheet"

/** Styles what follows it among its siblings, and nothing else of the page. */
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

/** What it imports has no scope. */
function noteStyleSheet(element: HTMLStyleElement | null): void {
    if (element) noteOutsideNodes([element])
}
