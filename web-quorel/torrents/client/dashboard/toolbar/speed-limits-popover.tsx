import { Gauge } from "lucide-react"
import { useState } from "react"
import { pickChanges } from "@/core/api/record-change"
import { useSetTorrentSpeedLimits } from "@/core/api/torrent-client"
import type { TorrentSpeedLimits } from "@/core/records/torrent-client"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { NumberInput } from "@/ui/fields/number-input"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { Popover } from "@/ui/overlays/popover"

export function SpeedLimitsPopover() {
    const { mutate: save, isPending } = useSetTorrentSpeedLimits()
    const [isOpen, setIsOpen] = useState(false)
    const settings = useServerStatus()?.settings?.torrent
    const saved: TorrentSpeedLimits = {
        downloadLimit: settings?.tovarinDownloadLimit ?? 0,
        uploadLimit: settings?.tovarinUploadLimit ?? 0,
    }
    // Compare the settings by value, because a mutation may replace them with an equal copy.
    const [typed, setTyped] = useResettingState(JSON.stringify(settings), saved)

    function apply() {
        // An empty field means no limit.
        const limits = { downloadLimit: typed.downloadLimit || 0, uploadLimit: typed.uploadLimit || 0 }
        const close = () => {
            setTyped(limits)
            setIsOpen(false)
        }
        save(pickChanges(saved, limits), { onSuccess: close })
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
                onSubmit={(event) => {
                    event.preventDefault()
                    apply()
                }}
            >
                <LockableFieldset isLocked={isPending} className="space-y-4">
                    <h3 className="font-semibold text-sm leading-5">Global speed limits</h3>
                    <NumberInput
                        label="Download (KB/s)"
                        value={typed.downloadLimit}
                        onValueChange={(downloadLimit) => setTyped({ ...typed, downloadLimit })}
                    />
                    <NumberInput
                        label="Upload (KB/s)"
                        value={typed.uploadLimit}
                        onValueChange={(uploadLimit) => setTyped({ ...typed, uploadLimit })}
                    />
                    <Button type="submit" intent="white" className="w-full">
                        Apply limits
                    </Button>
                </LockableFieldset>
            </form>
        </Popover>
    )
}
