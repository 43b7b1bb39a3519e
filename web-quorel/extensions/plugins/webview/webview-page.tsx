import { useSearchParams } from "@/core/navigation/router"
import { PluginWebviewSlot } from "./plugin-webview-slot"

/** A page that one plugin fills. */
export function WebviewPage() {
    const extensionId = useSearchParams().get("id") ?? ""
    return <PluginWebviewSlot key={extensionId} slot="screen" extensionId={extensionId} />
}
