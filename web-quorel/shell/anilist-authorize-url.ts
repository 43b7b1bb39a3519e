/** Where AniList gives its user a token to enter here. A build without a client id knows no such page. */
export const ANILIST_AUTHORIZE_URL = getAuthorizeUrl(import.meta.env.VITE_ANILIST_TOKEN_CLIENT_ID)

/** Where AniList asks its user and then leads back to the login page. */
export const ANILIST_LOGIN_URL = getAuthorizeUrl(import.meta.env.VITE_ANILIST_REDIRECT_CLIENT_ID)

function getAuthorizeUrl(clientId: string | undefined): string | undefined {
    if (!clientId) return undefined
    const query = new URLSearchParams({ client_id: clientId, response_type: "token" })
    return `https://anilist.co/api/v2/oauth/authorize?${query}`
}
