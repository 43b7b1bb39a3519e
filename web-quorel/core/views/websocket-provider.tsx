import { useAtomValue } from "jotai"
import type { ReactNode } from "react"
import { RemoveScrollBar } from "react-remove-scroll-bar"
import { isMainWindowPage } from "../navigation/main-window-page"
import { WebsocketContext, websocketAtom } from "../socket/socket-state"
import { WebsocketConnection } from "../socket/websocket-connection"
import { openDrawersAtom } from "../state/open-drawers"
import { ExtensionPromptDialog } from "./extension-prompt-dialog"
import { ServerWatchdog } from "./server-watchdog"

export function WebsocketProvider({ children }: { children: ReactNode }) {
    const socket = useAtomValue(websocketAtom)
    const isDrawerOpen = useAtomValue(openDrawersAtom).length > 0

    return (
        <>
            {isMainWindowPage() && <WebsocketConnection />}
            {isDrawerOpen && <RemoveScrollBar />}
            <ServerWatchdog />
            <WebsocketContext value={socket}>
                <ExtensionPromptDialog />
                {children}
            </WebsocketContext>
        </>
    )
}
