import { Copy } from "lucide-react"
import { copyToClipboard } from "@/core/browser/clipboard"
import { toast } from "@/core/browser/toast"
import type { CovenaStatus } from "@/core/records/covena"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { TextInput, type TextInputProps } from "@/ui/fields/text-input"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { CovenaSection } from "./covena-section"
import type { CovenaAction } from "./use-covena-actions"

interface CloudRoomProps {
    room: NonNullable<CovenaStatus["currentRoom"]>
    leave: CovenaAction
}

/** The host's cloud room, with the URL and the passcode that peers need to join it. */
export function CloudRoom({ room: { roomId, expiresAt }, leave }: CloudRoomProps) {
    const password = useServerStatus()?.settings?.covena?.hostPassword ?? ""
    return (
        <CovenaSection
            title="Cloud Room"
            actions={
                <Button intent="alert-subtle" size="sm" loading={leave.isPending} onClick={leave.run}>
                    {leave.isPending ? "Disconnecting..." : "Disconnect"}
                </Button>
            }
        >
            <p className="text-muted-highlight text-sm">Cloud Rooms do not support local file and debrid playback.</p>
            <fieldset className="min-w-0 space-y-4 rounded-xl border p-4">
                <legend className="sr-only">Covena Host URL and Passcode</legend>
                <CopiedField label="Host URL" value={`room://${roomId ?? ""}`} />
                <CopiedField
                    label="Passcode"
                    type={password ? "password" : "text"}
                    value={password || "No password set"}
                    copiedText={password}
                />
            </fieldset>
            {expiresAt && (
                <p className="text-muted text-sm tabular-nums">Expires: {new Date(expiresAt).toLocaleString()}</p>
            )}
        </CovenaSection>
    )
}

interface CopiedFieldProps extends Pick<TextInputProps, "type"> {
    label: string
    value: string
    copiedText?: string
}

/** A read-only field with a button that copies its text. */
function CopiedField({ label, value, copiedText = value, type }: CopiedFieldProps) {
    const copy = async () => {
        try {
            await copyToClipboard(copiedText)
            toast.success("Copied to clipboard")
        } catch {
            toast.error("The text could not be copied")
        }
    }
    return (
        <div className="flex items-end gap-2">
            <TextInput
                label={label}
                type={type}
                value={value}
                readOnly
                autoComplete="off"
                onClick={(event) => event.currentTarget.select()}
            />
            <NamedIconButton
                label={`Copy ${label}`}
                intent="gray-subtle"
                size="lg"
                icon={<Copy className="size-4.5" />}
                onClick={copy}
            />
        </div>
    )
}
