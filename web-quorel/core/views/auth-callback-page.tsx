import { useAtomValue, useStore } from "jotai"
import { useEffect, useRef, useState } from "react"
import { Button } from "@/ui/feedback/button"
import { LoadingOverlay } from "@/ui/feedback/loading-overlay"
import { ConsentModal } from "@/ui/overlays/consent-modal"
import { toast } from "../browser/toast"
import { useLogin } from "../navigation/authentication"
import { useRouter } from "../navigation/router"
import { websocketConnectedAtom } from "../socket/socket-state"
import { enteredAnilistTokenAtom } from "../state/anilist-login-modal"

/** AniList sends the user here with the access token. So can any link, with the token of somebody else. */
export function AuthCallbackPage() {
    const isConnected = useAtomValue(websocketConnectedAtom)
    const { mutate: login } = useLogin()
    const { push } = useRouter()
    const store = useStore()
    const receivedToken = useRef<string>(null)
    const [doubtfulToken, setDoubtfulToken] = useState<string>()

    // biome-ignore lint/correctness/useExhaustiveDependencies: only an opened socket takes the token on
    useEffect(() => {
        if (!isConnected) return
        const token = readAccessToken(window.location.hash)
        if (!token) {
            toast.error("Invalid token")
            push("/")
        } else if (token !== receivedToken.current) {
            receivedToken.current = token
            if (token === store.get(enteredAnilistTokenAtom)) login({ token })
            else setDoubtfulToken(token)
        }
    }, [isConnected])

    function answer(isWanted: boolean): void {
        setDoubtfulToken(undefined)
        if (isWanted && doubtfulToken) login({ token: doubtfulToken })
        else push("/")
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
                    <Button intent="gray-subtle" onClick={() => answer(false)}>
                        No
                    </Button>
                    <Button intent="primary" onClick={() => answer(true)}>
                        Log in
                    </Button>
                </div>
            </ConsentModal>
        </>
    )
}

function readAccessToken(hash: string): string {
    return /^#access_token=([^&]*)/.exec(hash)?.[1] ?? ""
}
