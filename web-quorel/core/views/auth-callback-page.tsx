import { useAtomValue, useStore } from "jotai"
import { useEffect, useLayoutEffect, useRef, useState } from "react"
import { LoadingOverlay } from "@/ui/feedback/loading-overlay"
import { AnswerButton, ConsentModal } from "@/ui/overlays/consent-modal"
import { toast } from "../browser/toast"
import { useLogin } from "../navigation/authentication"
import { useRouter } from "../navigation/router"
import { websocketConnectedAtom } from "../socket/socket-state"
import { enteredAnilistTokenAtom } from "../state/anilist-login-modal"

/**
 * AniList redirects the user to this page with an access token. Any link can do the same with someone else's token, so
 * the user must confirm tokens that they haven't entered.
 */
export function AuthCallbackPage() {
    const isConnected = useAtomValue(websocketConnectedAtom)
    const { mutate: login } = useLogin()
    const { replace } = useRouter()
    const store = useStore()
    const receivedToken = useRef<string>(undefined)
    const [doubtfulToken, setDoubtfulToken] = useState<string>()

    useLayoutEffect(() => {
        receivedToken.current = takeAccessToken()
    }, [])

    // biome-ignore lint/correctness/useExhaustiveDependencies: handles the token when the socket opens
    useEffect(() => {
        const token = receivedToken.current
        if (!isConnected || token === undefined) return
        receivedToken.current = undefined
        if (!token) {
            toast.error("Invalid token")
            replace("/")
        } else if (token === store.get(enteredAnilistTokenAtom)) login({ token })
        else setDoubtfulToken(token)
    }, [isConnected])

    function answer(isWanted: boolean): void {
        setDoubtfulToken(undefined)
        if (isWanted && doubtfulToken) login({ token: doubtfulToken })
        else replace("/")
    }

    return (
        <>
            <LoadingOverlay className="fixed">
                <h3 className="mt-2">Authenticating...</h3>
            </LoadingOverlay>
            <ConsentModal
                open={doubtfulToken !== undefined}
                onOpenChange={() => answer(false)}
                title="Log in to AniList?"
                description="Only go on if you have just come here from AniList's own page."
                contentClass="max-w-sm"
            >
                <div className="flex justify-end gap-2">
                    <AnswerButton intent="gray-subtle" onClick={() => answer(false)}>
                        No
                    </AnswerButton>
                    <AnswerButton intent="primary" onClick={() => answer(true)}>
                        Log in
                    </AnswerButton>
                </div>
            </ConsentModal>
        </>
    )
}

/** Returns the access token and removes it from the URL, where plugins could read it. */
function takeAccessToken(): string {
    const { hash, pathname, search } = window.location
    // Bypass the router's own `history.replaceState`, which would open the page again.
    History.prototype.replaceState.call(history, history.state, "", pathname + search)
    return /^#access_token=([^&]*)/.exec(hash)?.[1] ?? ""
}
