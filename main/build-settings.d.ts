/** Given to the build as environment variables. */
interface ImportMetaEnv {
    /** Where the code host keeps the latest release. */
    readonly VITE_DEFAULT_UPDATE_FEED_URL?: string
    /** The maker's own update service, without a slash at its end. */
    readonly VITE_UPDATE_SERVICE_URL?: string
    /** The id under which the cast platform knows the receiver page. */
    readonly VITE_CAST_APP_ID?: string
}

interface ImportMeta {
    readonly env: ImportMetaEnv
}

/** Set in vite.config.ts. While it is false nothing of `main/cast/` is in the application. */
declare const __CAST_ENABLED__: boolean
