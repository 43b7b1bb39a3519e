import { Gauge } from "lucide-react"
import { useState } from "react"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { Popover } from "@/ui/overlays/popover"
import { useDashboard } from "../dashboard-context"

export function SpeedLimitsPopover() {
    const { perform, isPending } = useDashboard()
    const [isOpen, setIsOpen] = useState(false)
    const settings = useServerStatus()?.settings?.torrent
    const saved = {
        down: String(settings?.tovarinDownloadLimit ?? 0),
        up: String(settings?.tovarinUploadLimit ?? 0),
    }
    // Every status has its own copy of the settings.
    const [typed, setTyped] = useStatePer(JSON.stringify(settings), saved)

    async function apply() {
        const limits = { downloadLimit: readLimit(typed.down), uploadLimit: readLimit(typed.up) }
        if (!(await perform({ action: "set-limits", ...limits }))) return
        setTyped({ down: String(limits.downloadLimit), up: String(limits.uploadLimit) })
        setIsOpen(false)
    }
    return (
        <Popover
            open={isOpen}
            onOpenChange={setIsOpen}
            trigger={
                <NamedIconButton
                    label="Speed limits"
                    size="sm"
                    intent="gray-basic"
                    icon={<Gauge className="size-4" />}
                />
            }
        >
            <form
                className="space-y-4"
                onSubmit={(event) => {
                    event.preventDefault()
                    apply()
                }}
            >
                <h3 className="font-semibold text-sm leading-5">Global speed limits</h3>
                <TextInput
                    label="Download (KB/s)"
                    inputMode="numeric"
                    value={typed.down}
                    onValueChange={(down) => setTyped({ ...typed, down })}
                />
                <TextInput
                    label="Upload (KB/s)"
                    inputMode="numeric"
                    value={typed.up}
                    onValueChange={(up) => setTyped({ ...typed, up })}
                />
                <Button type="submit" intent="white" className="w-full" disabled={isPending}>
                    Apply limits
                </Button>
            </form>
        </Popover>
    )
}

/** No limit, unless the text is a number. */
function readLimit(text: string): number {
    const limit = Number(text)
    return Number.isFinite(limit) ? limit : 0
}
