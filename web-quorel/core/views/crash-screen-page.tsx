import { useEffect, useState } from "react"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { LoadingOverlay } from "@/ui/feedback/loading-overlay"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { useKeyBinding } from "../browser/use-key-binding"

const quit = () => window.desktopBridge?.send("quit-app")
const reload = () => window.desktopBridge?.send("restart-app")

/** The crash window's page. Shows why the server or the main window failed, and what the user can do. */
export function CrashScreenPage() {
    const [message, setMessage] = useState("")
    const [isRendererCrash, setIsRendererCrash] = useState(false)

    useEffect(
        () =>
            window.desktopBridge?.on("crash", (message, options) => {
                console.log("Received crash event", message, options)
                setMessage(message)
                if (options?.isRendererCrash) setIsRendererCrash(true)
            }),
        [],
    )

    useKeyBinding("escape", quit)
    useKeyBinding("enter", isRendererCrash ? reload : quit)

    return (
        <main>
            <LoadingOverlay showSpinner={false} className="overflow-y-auto p-gutter">
                <LuffyError isPage title="Something went wrong" className="my-auto">
                    <div className="flex max-w-xl flex-col gap-5">
                        <p className="text-sm text-balance text-muted-highlight">
                            {message || "An error occurred. Closing in 10 seconds."}
                        </p>
                        <Alert
                            intent="warning"
                            className="text-left"
                            description={
                                isRendererCrash
                                    ? "You can try reloading the window to resume your session."
                                    : "Make sure another instance of Tovarin is not running or check the logs for more details."
                            }
                        />
                        <div className="flex justify-center gap-2">
                            {isRendererCrash && <Button onClick={reload}>Reload</Button>}
                            <Button intent="gray-outline" onClick={quit}>
                                Close
                            </Button>
                        </div>
                    </div>
                </LuffyError>
            </LoadingOverlay>
        </main>
    )
}
