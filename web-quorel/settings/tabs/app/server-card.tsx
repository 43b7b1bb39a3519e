/*
 * Offers the settings for opening the web UI at startup and for system notifications. All switches
 * are fields of the surrounding form, and one of them is also watched to decide whether the
 * narrower notification switches appear.
 */
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { SettingsCard } from "../../settings-card"
import { Indented } from "../indented"

export function ServerCard() {
    // The setting is negative: `true` means no notifications at all. The two narrower switches are
    // therefore shown for false and undefined, and disappear as soon as this one is turned on,
    // even before saving. Hiding them doesn't write to their values here.
    const isSilent: boolean | undefined = useWatch({ name: "disableNotifications" })
    return (
        <SettingsCard title="Server">
            <Field.Switch side="right" name="openWebURLOnStart" label="Open web UI on startup" />
            <div>
                <Field.Switch
                    side="right"
                    name="disableNotifications"
                    label="Disable system notifications"
                    moreHelp="Notifications shown by the OS"
                />
                {!isSilent && (
                    <Indented>
                        <Field.Switch
                            side="right"
                            size="sm"
                            name="disableAutoDownloaderNotifications"
                            label="Disable Auto Downloader notifications"
                        />
                        <Field.Switch
                            side="right"
                            size="sm"
                            name="disableAutoScannerNotifications"
                            label="Disable Auto Scanner notifications"
                        />
                    </Indented>
                )}
            </div>
        </SettingsCard>
    )
}
