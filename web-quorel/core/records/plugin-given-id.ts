/** An id that a plugin has sent. It goes back as it came: plugins compare it. */
export type PluginGivenId = string | number
