/** Set at build time through environment variables. */
interface ImportMetaEnv {
    /** ID of the AniList API client that shows users an access token to copy. */
    readonly VITE_ANILIST_TOKEN_CLIENT_ID?: string
    /** ID of the AniList API client that redirects users to this client's login page. */
    readonly VITE_ANILIST_REDIRECT_CLIENT_ID?: string
    readonly VITE_DONATION_PAGE?: string
}

interface ImportMeta {
    readonly env: ImportMetaEnv
}
