import { useAtomValue } from "jotai"
import { LoaderCircle } from "lucide-react"
import { lazy, Suspense, useCallback, useEffect, useRef, useState } from "react"
import { toast } from "../browser/toast"
import { isMainWindowPage } from "../navigation/main-window-page"
import { websocketConnectedAtom, websocketRetryCountAtom } from "../socket/socket-state"
import { desktopUpdateInstalledAtom, desktopUpdateInstallingAtom } from "../state/desktop-update"
import { updateDownloadAtom } from "./desktop-updater"
import { useServerProbe } from "./server-probe"

/**
 * Each failed attempt to open the socket increases the retry count by two, so the server is restarted after four failed
 * attempts.
 */
const RETRIES_BEFORE_NOTICE = 2
const RETRIES_BEFORE_RESTART = 8
const RESTART_TIME = 5000

const ServerRestartDialog = lazy(() => import("./server-restart-dialog"))

/**
 * Restarts the server once if the connection is lost and the server doesn't respond. After that, the user can restart
 * it in a dialog.
 */
export function ServerWatchdog() {
    return window.desktopBridge && isMainWindowPage() ? <DesktopServerWatchdog /> : null
}

function DesktopServerWatchdog() {
    const isConnected = useAtomValue(websocketConnectedAtom)
    const isUpdateInstalling = useAtomValue(desktopUpdateInstallingAtom)
    const isUpdateInstalled = useAtomValue(desktopUpdateInstalledAtom)
    const download = useAtomValue(updateDownloadAtom)
    const { isUnreachable, failures, isLocked } = useServerProbe(!isConnected)
    // If the server was down when the page loaded, there may be no socket whose retries can be counted. Count the
    // failed HTTP requests instead.
    const retryCount = useAtomValue(websocketRetryCountAtom) || failures
    const { isRestarting, restart } = useServerRestart(isConnected)
    const mayRestartByItself = useRef(true)

    // Don't restart the server while an update is being installed, because the installation stops it. While the update
    // is still being downloaded, the server must run.
    const isServerStopped = (isUpdateInstalling && download.stage === "complete") || isUpdateInstalled
    const isServerGone =
        !isConnected && isUnreachable && retryCount >= RETRIES_BEFORE_RESTART && !isServerStopped && !isLocked

    useEffect(() => {
        if (isConnected) mayRestartByItself.current = true
    }, [isConnected])

    useEffect(() => {
        if (!isServerGone || !mayRestartByItself.current) return
        mayRestartByItself.current = false
        restart()
    }, [isServerGone, restart])

    if (isConnected || isLocked) return null
    const isNoticeShown =
        retryCount > RETRIES_BEFORE_NOTICE &&
        retryCount < RETRIES_BEFORE_RESTART &&
        !isUpdateInstalling &&
        !isUpdateInstalled
    return (
        <>
            {isNoticeShown && <ReconnectingNotice isServerUnreachable={isUnreachable} />}
            {isServerGone && (
                <Suspense>
                    <ServerRestartDialog isRestarting={isRestarting} onRestart={restart} />
                </Suspense>
            )}
        </>
    )
}

function ReconnectingNotice({ isServerUnreachable }: { isServerUnreachable: boolean }) {
    return (
        <div
            role="status"
            className="surface-float pointer-events-none fixed top-4 left-1/2 z-window flex w-max max-w-[calc(100vw-2rem)] -translate-x-1/2 items-center gap-2 rounded-full px-4 py-2 text-sm"
        >
            <LoaderCircle className="shrink-0 animate-spin" />
            {isServerUnreachable
                ? "The background server is not responding. Trying to recover..."
                : "Reconnecting to the background server..."}
        </div>
    )
}

function useServerRestart(isConnected: boolean) {
    const [isRestarting, setIsRestarting] = useState(false)

    const restart = useCallback(() => {
        setIsRestarting(true)
        toast.info("Restarting server...")
        window.desktopBridge?.emit("restart-server")
    }, [])

    useEffect(() => {
        if (!isRestarting) return
        if (isConnected) {
            setIsRestarting(false)
            return
        }
        const timer = setTimeout(() => setIsRestarting(false), RESTART_TIME)
        return () => clearTimeout(timer)
    }, [isRestarting, isConnected])

    return { isRestarting, restart }
}
