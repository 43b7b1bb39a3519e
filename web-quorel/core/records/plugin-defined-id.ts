/** An ID from a plugin. Send it back unchanged, including its type, because plugins compare IDs. */
export type PluginDefinedId = string | number
