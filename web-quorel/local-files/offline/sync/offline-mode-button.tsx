import { Cloud, CloudOff } from "lucide-react"
import { useSetOfflineMode } from "@/core/api/offline-sync"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"

export function OfflineModeButton() {
    const isOffline = useServerStatus()?.isOffline === true
    const { mutate: setOfflineMode, isPending } = useSetOfflineMode()
    return (
        <Button
            intent="gray-subtle"
            leftIcon={isOffline ? <Cloud /> : <CloudOff />}
            loading={isPending}
            onClick={() => setOfflineMode({ enabled: !isOffline })}
        >
            {isOffline ? "Disable offline mode" : "Enable offline mode"}
        </Button>
    )
}
