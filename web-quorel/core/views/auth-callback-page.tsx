import { useAtomValue } from "jotai"
import { useEffect, useRef } from "react"
import { LoadingOverlay } from "@/ui/feedback/loading-overlay"
import { toast } from "../browser/toast"
import { useLogin } from "../navigation/authentication"
import { useRouter } from "../navigation/router"
import { websocketConnectedAtom } from "../socket/socket-state"

/** AniList sends the user here with the access token. */
export function AuthCallbackPage() {
    const isConnected = useAtomValue(websocketConnectedAtom)
    const { mutate: login } = useLogin()
    const { push } = useRouter()
    const sentToken = useRef<string>(null)

    // biome-ignore lint/correctness/useExhaustiveDependencies: only an opened socket sends the token
    useEffect(() => {
        if (!isConnected) return
        const token = readAccessToken(window.location.hash)
        if (!token) {
            toast.error("Invalid token")
            push("/")
        } else if (token !== sentToken.current) {
            sentToken.current = token
            login({ token })
        }
    }, [isConnected])

    return (
        <LoadingOverlay className="fixed">
            <h3 className="mt-2">Authenticating...</h3>
        </LoadingOverlay>
    )
}

function readAccessToken(hash: string): string {
    return /^#access_token=([^&]*)/.exec(hash)?.[1] ?? ""
}
