import type { ReactNode } from "react"
import type { PluginComponent, PluginComponents } from "@/core/records/plugin-component"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import { usePluginRegistry } from "./plugin-registry"

/** Renders a plugin's component tree with the components of the nearest `PluginProvider`. */
export function PluginComponentRenderer({ data }: { data?: PluginComponents | null }) {
    if (!data) return null
    if (!Array.isArray(data)) return <PluginNode key={data.id} node={data} />
    return data.map((each, index) =>
        Array.isArray(each) ? (
            // biome-ignore lint/suspicious/noArrayIndexKey: a list is identified by its position
            <PluginComponentRenderer key={`list-${index}`} data={each} />
        ) : (
            each && <PluginNode key={each.key || each.id || undefined} node={each} />
        ),
    )
}

/** A node that fails to render doesn't affect its siblings, and is retried when the plugin sends its next tree. */
function PluginNode({ node }: { node: PluginComponent }) {
    const registry = usePluginRegistry()
    const { type, props } = node
    if (!Object.hasOwn(registry, type)) {
        return !type && typeof props?.item === "string" ? props.item : <PluginComponentNotFound type={type} />
    }
    const Component = registry[type]
    return (
        <ErrorBoundary fallback={PluginComponentBroken} resetKey={node}>
            {Component && <Component {...props} />}
        </ErrorBoundary>
    )
}

export function PluginComponentNotFound({ type }: { type: string }) {
    return <Notice>Component type "{type}" not found</Notice>
}

function PluginComponentBroken() {
    return <Notice>The plugin sent something that can't be shown here</Notice>
}

function Notice({ children }: { children: ReactNode }) {
    return <p className="wrap-anywhere p-2 text-muted text-sm">{children}</p>
}
