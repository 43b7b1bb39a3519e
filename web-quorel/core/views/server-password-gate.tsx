import { useAtomValue } from "jotai"
import { type ReactNode, useEffect } from "react"
import { LoadingScreen } from "@/ui/feedback/loading-screen"
import { redirectToPasswordPage } from "../api/password-page"
import { useGetSettings } from "../api/settings"
import { useGetStatus } from "../api/status"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { useSetServerStatus } from "../state/server-status"

/** Shows its children once the server accepts requests from this device. Used for pages outside the main layout. */
export function ServerPasswordGate({ children }: { children: ReactNode }) {
    const { data: status } = useGetStatus()
    const setServerStatus = useSetServerStatus()
    const token = useAtomValue(serverAuthTokenAtom)
    const hasPassword = status?.serverHasPassword === true
    // Test the token with any protected request. If the server rejects it, the password page opens.
    const settings = useGetSettings({ enabled: hasPassword && !!token })
    const isLocked = hasPassword && !token

    useEffect(() => {
        if (status) setServerStatus(status)
    }, [status, setServerStatus])

    useEffect(() => {
        if (isLocked) redirectToPasswordPage()
    }, [isLocked])

    const isOpen = status && (!hasPassword || settings.isSuccess)
    return isOpen && !isLocked ? children : <LoadingScreen />
}
