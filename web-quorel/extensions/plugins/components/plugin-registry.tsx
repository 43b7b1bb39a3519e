import { type ComponentType, createContext, type ReactNode, useContext } from "react"

/** What a plugin gave a node, unchecked. Components read the properties they know and pass on no others. */
export type PluginProperties = { [name: string]: unknown }

export type PluginComponentRegistry = { [type: string]: ComponentType<PluginProperties> }

const RegistryContext = createContext<PluginComponentRegistry | null>(null)

export function PluginProvider({ registry, children }: { registry: PluginComponentRegistry; children: ReactNode }) {
    return <RegistryContext value={registry}>{children}</RegistryContext>
}

export function usePluginRegistry(): PluginComponentRegistry {
    const registry = useContext(RegistryContext)
    if (!registry) throw new Error("usePluginRegistry must be used within a PluginProvider")
    return registry
}
