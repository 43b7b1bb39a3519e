import { Gauge } from "lucide-react"
import { useState } from "react"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { NumberInput } from "@/ui/fields/number-input"
import { FormFields } from "@/ui/form/form-fields"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { Popover } from "@/ui/overlays/popover"
import { useDashboard } from "../dashboard-context"

export function SpeedLimitsPopover() {
    const { perform, isPending } = useDashboard()
    const [isOpen, setIsOpen] = useState(false)
    const settings = useServerStatus()?.settings?.torrent
    const saved = { down: settings?.tovarinDownloadLimit ?? 0, up: settings?.tovarinUploadLimit ?? 0 }
    // Every status has its own copy of the settings.
    const [typed, setTyped] = useStatePer(JSON.stringify(settings), saved)

    async function apply() {
        // An emptied field sets no limit.
        const limits = { down: typed.down || 0, up: typed.up || 0 }
        if (!(await perform({ action: "set-limits", downloadLimit: limits.down, uploadLimit: limits.up }))) return
        setTyped(limits)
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
                onSubmit={(event) => {
                    event.preventDefault()
                    apply()
                }}
            >
                <FormFields isLocked={isPending} className="space-y-4">
                    <h3 className="font-semibold text-sm leading-5">Global speed limits</h3>
                    <NumberInput
                        label="Download (KB/s)"
                        value={typed.down}
                        onValueChange={(down) => setTyped({ ...typed, down })}
                    />
                    <NumberInput
                        label="Upload (KB/s)"
                        value={typed.up}
                        onValueChange={(up) => setTyped({ ...typed, up })}
                    />
                    <Button type="submit" intent="white" className="w-full">
                        Apply limits
                    </Button>
                </FormFields>
            </form>
        </Popover>
    )
}
