/** A node in a plugin's user interface. Its props can contain values of any type. */
export interface PluginComponent {
    /** Empty for text nodes, whose text is in `props.item`. */
    type: string
    id: string
    /** React key of the node in a list. Defaults to `id`. */
    key?: string
    props?: { [name: string]: unknown } | null
}

export type PluginComponents = PluginComponent | PluginComponents[]
