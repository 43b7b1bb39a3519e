/** Given to the build as environment variables. */
interface ImportMetaEnv {
    /** Where the code host keeps the latest release. */
    readonly VITE_DEFAULT_UPDATE_FEED_URL?: string
    /** The maker's own update service, without a slash at its end. */
    readonly VITE_UPDATE_SERVICE_URL?: string
}

interface ImportMeta {
    readonly env: ImportMetaEnv
}
