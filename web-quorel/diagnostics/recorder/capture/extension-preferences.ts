/**
 * Part of the URL and of the query key for an extension's preferences. The content of these requests and queries isn't
 * recorded, because it may include API keys under names that only the extension knows.
 */
export const EXTENSION_PREFERENCES = "user-config"
