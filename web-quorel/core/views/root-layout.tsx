import { useAtomValue } from "jotai"
import { LoaderCircle } from "lucide-react"
import type { ReactNode } from "react"
import { isMainWindowPage } from "../navigation/main-window-page"
import { usePathname } from "../navigation/router"
import { websocketConnectedAtom } from "../socket/socket-state"
import { DesktopTitleBar } from "./desktop-title-bar"
import { HistoryNavigationKeys } from "./history-navigation-keys"

const PATHS_WITHOUT_NOTICE = ["/issue-report", "/scan-log-viewer", "/public/auth"]

export function RootLayout({ children }: { children?: ReactNode }) {
    return (
        <>
            <DesktopTitleBar />
            <HistoryNavigationKeys />
            <ConnectingNotice />
            {children}
        </>
    )
}

function ConnectingNotice() {
    const isConnected = useAtomValue(websocketConnectedAtom)
    const pathname = usePathname()

    if (isConnected || !isMainWindowPage(pathname) || PATHS_WITHOUT_NOTICE.includes(pathname)) return null
    return (
        <div
            role="status"
            className="pointer-events-none fixed right-4 bottom-[calc(var(--lower-edge)+var(--playlist-button-height))] z-float mb-4 flex items-center gap-2 rounded-full border bg-paper px-3 py-1.5 text-sm opacity-70"
        >
            <LoaderCircle className="animate-spin" />
            Connecting...
        </div>
    )
}
