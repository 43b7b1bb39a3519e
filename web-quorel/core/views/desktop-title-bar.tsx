import { Copy, Minus, Square, X } from "lucide-react"
import { useEffect, useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { publishHeight } from "@/ui/foundation/publish-height"
import { isMainWindowPage } from "../navigation/main-window-page"

const publishTitleBarHeight = publishHeight("--title-bar-height")

/**
 * Replaces the system's title bar on Windows and macOS. Has buttons only on Windows, because macOS adds its own. The
 * page's controls start below this bar, at `--title-bar-height`.
 */
export function DesktopTitleBar() {
    const { isMaximized, isWindowed } = useWindowState()
    const bridge = window.desktopBridge
    const isDrawn = isWindowed && (bridge?.platform === "win32" || bridge?.platform === "darwin")

    if (!isDrawn) return null

    return (
        <div
            ref={publishTitleBarHeight}
            data-desktop-title-bar="true"
            className="pointer-events-auto fixed inset-x-0 top-0 z-window flex h-10 bg-transparent"
        >
            <div className="flex-1 cursor-grab [-webkit-app-region:drag]" />
            {bridge.platform === "win32" && (
                <div className="flex [-webkit-app-region:no-drag]">
                    <WindowButton name="Minimize" onClick={() => bridge.window.minimize()}>
                        <Minus />
                    </WindowButton>
                    {isMainWindowPage() && (
                        <WindowButton
                            name={isMaximized ? "Restore" : "Maximize"}
                            onClick={() => bridge.window.toggleMaximize()}
                        >
                            {isMaximized ? <Copy className="-scale-x-100" /> : <Square />}
                        </WindowButton>
                    )}
                    <WindowButton name="Close" className="hover:bg-red-600" onClick={() => bridge.window.close()}>
                        <X className="size-4" />
                    </WindowButton>
                </div>
            )}
        </div>
    )
}

function useWindowState() {
    const [isMaximized, setIsMaximized] = useState(false)
    const [isWindowed, setIsWindowed] = useState(true)

    useEffect(() => {
        const bridge = window.desktopBridge
        if (!bridge) return

        async function readFullscreen(): Promise<void> {
            setIsWindowed(!(await bridge?.window.isFullscreen()))
        }

        const removers = [
            bridge.on("window:maximized", () => setIsMaximized(true)),
            bridge.on("window:unmaximized", () => setIsMaximized(false)),
            bridge.on("window:fullscreen", (isFullscreen) => setIsWindowed(!isFullscreen)),
        ]
        document.addEventListener("fullscreenchange", readFullscreen)
        void readFullscreen()
        void bridge.window.isMaximized().then(setIsMaximized)
        return () => {
            for (const remove of removers) remove?.()
            document.removeEventListener("fullscreenchange", readFullscreen)
        }
    }, [])

    return { isMaximized, isWindowed }
}

interface WindowButtonProps {
    name: string
    className?: string
    onClick: () => void
    children: React.ReactNode
}

function WindowButton({ name, className, onClick, children }: WindowButtonProps) {
    return (
        <button
            type="button"
            aria-label={name}
            tabIndex={-1}
            className={cn(
                "flex w-11.5 items-center justify-center text-sm text-muted-highlight transition-colors hover:bg-subtle-highlight hover:text-white",
                className,
            )}
            onClick={onClick}
        >
            {children}
        </button>
    )
}
