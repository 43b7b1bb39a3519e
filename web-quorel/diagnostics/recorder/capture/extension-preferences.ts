/**
 * Part of the URL and of the query key for an extension's preferences. These are never recorded, because they may
 * contain API keys under names that only the extension knows.
 */
export const EXTENSION_PREFERENCES = "user-config"
