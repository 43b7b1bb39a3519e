/** An id from a plugin. Send it back unchanged, including its type, because plugins compare ids. */
export type PluginDefinedId = string | number
