import { Link } from "lucide-react"
import { useExternalPlayerLink } from "@/playback/start/use-external-player-link"
import { Alert } from "@/ui/feedback/alert"
import { Switch } from "@/ui/fields/switch"
import { TextInput } from "@/ui/fields/text-input"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsCard } from "../settings-card"
import { SavedAutomaticallyNote } from "./saved-automatically-note"

export function ExternalPlayerLinkPanel() {
    const { externalPlayerLink, setExternalPlayerLink, encodePath, setEncodePath } = useExternalPlayerLink()
    return (
        <>
            <SettingsPageHeader
                title="External player link"
                description="Send streams to an external player on this device."
                icon={Link}
            />
            <Alert intent="info-basic" description="Only applies to this device." />
            <SettingsCard>
                <div data-settings-external-player-link-scheme>
                    <TextInput
                        label="Custom scheme"
                        placeholder="Example: outplayer://{url}"
                        value={externalPlayerLink}
                        onValueChange={setExternalPlayerLink}
                    />
                </div>
            </SettingsCard>
            <SettingsCard>
                <Switch
                    side="right"
                    label="Encode file path in URL (library only)"
                    help="If enabled, the file path will be base64 encoded in the URL to avoid issues with special characters."
                    value={encodePath}
                    onValueChange={setEncodePath}
                />
            </SettingsCard>
            <SavedAutomaticallyNote />
        </>
    )
}
