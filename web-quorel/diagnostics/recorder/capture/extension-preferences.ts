/**
 * In the address and in the cache key of what the user has entered for an extension. There may be keys in it, and only
 * the extension knows them by their names: nothing of it is recorded.
 */
export const EXTENSION_PREFERENCES = "user-config"
