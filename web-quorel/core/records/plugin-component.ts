/** A node of the interface that a plugin describes. Its props aren't validated. */
export interface PluginComponent {
    /** Empty for text nodes, whose text is in `props.item`. */
    type: string
    id: string
    /** Identifies the node in a list, instead of `id`. */
    key?: string
    props?: { [name: string]: unknown } | null
}

export type PluginComponents = PluginComponent | PluginComponents[]
