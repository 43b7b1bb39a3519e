/** URL where users get an AniList token, which they then enter in Quorel. Undefined in builds without a client ID. */
export const ANILIST_AUTHORIZE_URL = getAuthorizeUrl(import.meta.env.VITE_ANILIST_TOKEN_CLIENT_ID)

/** URL of AniList's login, which redirects back to the login callback page. Undefined in builds without a client ID. */
export const ANILIST_LOGIN_URL = getAuthorizeUrl(import.meta.env.VITE_ANILIST_REDIRECT_CLIENT_ID)

function getAuthorizeUrl(clientId: string | undefined): string | undefined {
    if (!clientId) return undefined
    const query = new URLSearchParams({ client_id: clientId, response_type: "token" })
    return `https://anilist.co/api/v2/oauth/authorize?${query}`
}
