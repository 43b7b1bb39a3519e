import { MonitorCog } from "lucide-react"
import { useEffect, useState } from "react"
import { Switch } from "@/ui/fields/switch"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsCard } from "../settings-card"
import { SavedAutomaticallyNote } from "./saved-automatically-note"

type DesktopSettings = Awaited<ReturnType<NonNullable<Window["desktopBridge"]>["quorelSettings"]["get"]>>

/** Edits the settings that the desktop application stores, not those of the server. */
export function QuorelSettingsPanel() {
    return (
        <>
            <SettingsPageHeader title="Quorel" description="Desktop client settings" icon={MonitorCog} />
            <DesktopSettingsCards />
        </>
    )
}

function DesktopSettingsCards() {
    const [settings, setSettings] = useState<DesktopSettings>()
    useEffect(() => {
        let isOver = false
        window.desktopBridge?.quorelSettings.get().then(
            (current) => {
                if (!isOver) setSettings(current)
            },
            () => {},
        )
        return () => {
            isOver = true
        }
    }, [])
    if (!settings) return null

    function change(changed: Partial<DesktopSettings>): void {
        setSettings({ ...settings, ...changed } as DesktopSettings)
        void window.desktopBridge?.quorelSettings.set(changed)
    }

    const isLinux = window.desktopBridge?.platform === "linux"
    return (
        <>
            <SettingsCard title="Window">
                <Switch
                    side="right"
                    label="Minimize to tray on close"
                    help="When enabled, closing the window will minimize the app to the system tray instead of quitting."
                    value={settings.minimizeToTray}
                    onValueChange={(minimizeToTray) => change({ minimizeToTray })}
                />
                <Switch
                    side="right"
                    label="Open in background"
                    help="When enabled, the app will start hidden. You can show it from the system tray."
                    value={settings.openInBackground}
                    onValueChange={(openInBackground) => change({ openInBackground })}
                />
            </SettingsCard>
            <SettingsCard title="System">
                <Switch
                    side="right"
                    label="Open at launch"
                    help={
                        isLinux
                            ? "This feature is not supported on Linux."
                            : "When enabled, the app will start automatically when you log in to your computer."
                    }
                    disabled={isLinux}
                    value={settings.openAtLaunch}
                    onValueChange={(openAtLaunch) => change({ openAtLaunch })}
                />
            </SettingsCard>
            <SavedAutomaticallyNote>
                Settings are saved automatically and applied after a restart
            </SavedAutomaticallyNote>
        </>
    )
}
