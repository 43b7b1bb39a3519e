import { useSearchParams } from "@/core/navigation/router"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { PluginWebviewSlot } from "./plugin-webview-slot"

/** A page that shows the document of a single plugin. */
export function WebviewPage() {
    const extensionId = useSearchParams().get("id") ?? ""
    return <PluginWebviewSlot key={extensionId} slot="screen" extensionId={extensionId} fallback={<NoPage />} />
}

/** Appears after a delay, because the plugin may still send its document. */
function NoPage() {
    return (
        <LuffyError
            isPage
            title="This plugin shows nothing here"
            className="fade-in animate-in px-gutter pt-24 fill-mode-backwards delay-2000 duration-500"
        >
            <p className="text-muted text-sm">It may be disabled, or have no page of its own.</p>
        </LuffyError>
    )
}
