/** Given to the build as environment variables. */
interface ImportMetaEnv {
    /** The product's client at AniList that shows its user a token to copy. */
    readonly VITE_ANILIST_TOKEN_CLIENT_ID?: string
    /** The one that leads back to this client's login page. */
    readonly VITE_ANILIST_REDIRECT_CLIENT_ID?: string
    /** Where users can support the project. */
    readonly VITE_DONATION_PAGE?: string
}

interface ImportMeta {
    readonly env: ImportMetaEnv
}
