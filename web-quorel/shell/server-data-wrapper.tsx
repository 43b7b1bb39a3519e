import { useAtomValue } from "jotai"
import { type ReactNode, useEffect } from "react"
import { redirectToPasswordPage } from "@/core/api/password-page"
import { usePathname } from "@/core/navigation/router"
import { serverAuthTokenAtom } from "@/core/state/server-auth-token"
import { findGateObstacle } from "@/core/state/server-gate"
import { LoadingScreen } from "@/ui/feedback/loading-screen"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { TovImage } from "@/ui/media/tov-image"
import { useLiveServerStatus } from "./listeners/use-live-server-status"
import { useOnReconnect } from "./listeners/use-on-reconnect"
import { GettingStartedWizard, WelcomeScreen } from "./places"

/**
 * Renders its children if the server is ready for the page (see `findGateObstacle`). Otherwise shows another screen,
 * such as the setup wizard.
 */
export function ServerDataWrapper({ children }: { children: ReactNode }) {
    const { status, isLoading } = useLiveServerStatus()
    const token = useAtomValue(serverAuthTokenAtom)
    const pathname = usePathname()
    const obstacle = findGateObstacle(status, token, pathname)
    const isLocked = obstacle === "password"

    useEffect(() => {
        if (!isLocked) return
        console.warn("Redirecting to auth")
        redirectToPasswordPage()
    }, [isLocked])

    if (isLoading || !status) return <LoadingScreen />
    switch (obstacle) {
        case undefined:
            return children
        case "starting":
            return <LoadingScreen title="L o a d i n g" />
        case "first run":
            return <GettingStartedWizard status={status} />
        case "updating":
            return <UpdatingNotice />
        case "no transcoding":
            return <LuffyError title="Transcoding not enabled" />
        case "no user":
            return <WelcomeScreen />
        default:
            return <LoadingScreen />
    }
}

function UpdatingNotice() {
    // The update restarts the server, so reload the page when it's connected again.
    useOnReconnect(() => window.location.reload())
    return (
        <div className="mx-auto flex min-h-dvh w-full max-w-3xl flex-col items-center justify-center gap-4 p-gutter">
            <TovImage src="/tovarin-logo.png" alt="logo" width={56} height={56} priority />
            <p className="max-w-md text-balance text-center text-muted-highlight">
                Tovarin is currently updating. Refresh the page once the update is complete and the connection has been
                reestablished.
            </p>
        </div>
    )
}
