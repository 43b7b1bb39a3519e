/*
 * Hands the map from type names to components down through a React context, so that nodes at any
 * depth of a plugin's tree can look up their component.
 */
import { type ComponentType, createContext, type ReactNode, useContext } from "react"

/** Properties of a node as the plugin sent them, unchecked. Components ignore unknown properties. */
export type PluginProperties = { [name: string]: unknown }

export type PluginComponentRegistry = { [type: string]: ComponentType<PluginProperties> }

/**
 * Null stands for a missing provider, which an empty registry as default would hide.
 */
const RegistryContext = createContext<PluginComponentRegistry | null>(null)

export function PluginProvider({ registry, children }: { registry: PluginComponentRegistry; children: ReactNode }) {
    return <RegistryContext value={registry}>{children}</RegistryContext>
}

export function usePluginRegistry(): PluginComponentRegistry {
    const registry = useContext(RegistryContext)
    if (!registry) throw new Error("usePluginRegistry must be used within a PluginProvider")
    return registry
}
