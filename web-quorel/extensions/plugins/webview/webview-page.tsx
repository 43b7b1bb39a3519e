import { useSearchParams } from "@/core/navigation/router"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { PluginWebviewSlot } from "./plugin-webview-slot"

/** A page that one plugin fills. */
export function WebviewPage() {
    const extensionId = useSearchParams().get("id") ?? ""
    return <PluginWebviewSlot key={extensionId} slot="screen" extensionId={extensionId} fallback={<NoPage />} />
}

/** Most plugins answer before it is seen. */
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
