/** A node of the interface that a plugin describes. Its properties are whatever the plugin sent. */
export interface PluginComponent {
    /** Empty for a text, which is in the property `item`. */
    type: string
    id: string
    /** Identifies the node in a list, in place of `id`. */
    key?: string
    props?: { [name: string]: unknown } | null
}

export type PluginComponents = PluginComponent | PluginComponents[]
