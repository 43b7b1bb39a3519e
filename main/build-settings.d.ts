/** Set at build time through environment variables. */
interface ImportMetaEnv {
    /** Base URL of the update files in the latest GitHub release. */
    readonly VITE_DEFAULT_UPDATE_FEED_URL?: string
    /** URL of the project's own update service, without a trailing slash. */
    readonly VITE_UPDATE_SERVICE_URL?: string
    /** Application ID under which the receiver page is registered with Google Cast. */
    readonly VITE_CAST_APP_ID?: string
}

interface ImportMeta {
    readonly env: ImportMetaEnv
}

/** Set in vite.config.ts. If false, the build leaves out `main/cast/`. */
declare const __CAST_ENABLED__: boolean
