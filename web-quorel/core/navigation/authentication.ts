import { mutation } from "../api/hook-factories"
import { describeAnilistError } from "../api/request-errors"
import { showStatus } from "../api/status"
import { inOrder, invalidate, success, withoutWaiting } from "../api/success-steps"
import { toast } from "../browser/toast"
import type { ServerStatus } from "../records/server-status"
import { useRouter } from "./router"

export interface LoginRequest {
    /** AniList's access token. */
    token: string
}

const refetchCollections = inOrder(
    invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
    invalidate("ANILIST", "GetRawAnimeCollection"),
    invalidate("ANILIST", "GetRawAnimeCollectionTags"),
    invalidate("ANILIST", "GetAnimeCollection"),
    invalidate("MANGA", "GetRawAnilistMangaCollection"),
    invalidate("MANGA", "GetRawAnilistMangaCollectionTags"),
    invalidate("MANGA", "GetMangaCollection"),
)

const refetchEntries = inOrder(
    withoutWaiting(invalidate("ANIME_ENTRIES", "GetMissingEpisodes")),
    withoutWaiting(invalidate("ANIME_ENTRIES", "GetAnimeEntry")),
    withoutWaiting(invalidate("MANGA", "GetMangaEntry")),
)

const useLoginRequest = mutation("AUTH", "Login").sends<LoginRequest, ServerStatus>({
    // It is AniList that refuses the token.
    asksForPassword: false,
    // In the server's own words, or AniList's.
    onError: ({ message }) => toast.error(describeAnilistError(message) ?? message),
})

/** Gives the server the user's AniList account. */
export function useLogin() {
    const { replace } = useRouter()
    const login = useLoginRequest((status, body) => {
        if (!status) return
        return inOrder<ServerStatus, LoginRequest>(
            success("Successfully authenticated"),
            refetchCollections,
            showStatus,
            refetchEntries,
        )(status, body)
    })

    return {
        ...login,
        // Only from the page that asks: whoever has left it stays where they are.
        mutate: (body: LoginRequest) =>
            login.mutate(body, { onSuccess: (status) => status && replace("/"), onError: () => replace("/") }),
    }
}

const useLogoutRequest = mutation("AUTH", "Logout").sends<void, ServerStatus>({
    onSuccess: [showStatus, success("Successfully logged out"), refetchCollections],
})

export function useLogout() {
    const { push } = useRouter()
    return useLogoutRequest(inOrder(() => push("/"), refetchEntries))
}
