import { mutation } from "../api/hook-factories"
import { describeAnilistError } from "../api/request-errors"
import { showStatus } from "../api/status"
import { inOrder, invalidate, success, withoutWaiting } from "../api/success-steps"
import { toast } from "../browser/toast"
import type { ServerStatus } from "../records/server-status"
import { useRouter } from "./router"

export interface LoginRequest {
    /** An access token for AniList. */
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
    // An authentication error means that AniList has rejected the token, not that the server requires its password.
    asksForPassword: false,
    onError: ({ message }) => toast.error(describeAnilistError(message) ?? message),
})

/** Returns a mutation that logs the user in to AniList. */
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
        // These callbacks don't run if the component has unmounted, so a user who has left the page isn't redirected.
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
