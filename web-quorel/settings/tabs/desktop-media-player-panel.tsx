import { MonitorPlay } from "lucide-react"
import { getDefaultIinaSocket } from "@/core/state/default-program-paths"
import { useServerStatus } from "@/core/state/server-status"
import { Alert } from "@/ui/feedback/alert"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { PortField } from "@/ui/form/port-field"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { SettingsCard } from "../settings-card"
import { SettingsSections } from "./settings-sections"

const PLAYERS = [
    { value: "mpv", label: "MPV" },
    { value: "vlc", label: "VLC" },
    { value: "mpc-hc", label: "MPC-HC (Windows)" },
    { value: "iina", label: "IINA (macOS)" },
]

export function DesktopMediaPlayerPanel() {
    const storedPlayer = useServerStatus()?.settings?.mediaPlayer?.defaultPlayer ?? undefined
    const player: string | undefined = useWatch({ name: "defaultPlayer" })
    return (
        <>
            <SettingsPageHeader
                title="Desktop Media Player"
                description="Tovarin has built-in support for MPV, VLC, IINA, and MPC-HC."
                icon={MonitorPlay}
            />
            <SettingsCard>
                <Field.Select
                    name="defaultPlayer"
                    label="Default player"
                    help="Player that will be used to open files and track your progress automatically."
                    options={PLAYERS}
                />
                {player === "iina" && <IinaNotice />}
            </SettingsCard>
            <SettingsCard title="Playback">
                <Field.Switch
                    side="right"
                    name="autoPlayNextEpisode"
                    label="Automatically play next episode"
                    help="If enabled, Tovarin will play the next episode after a delay when the current episode is completed."
                />
            </SettingsCard>
            <SettingsCard title="Configuration">
                <Field.Text name="mediaPlayerHost" label="Host" help="VLC/MPC-HC" />
            </SettingsCard>
            <SettingsSections
                initial={storedPlayer}
                sections={[
                    { value: "vlc", title: "VLC", content: <VlcFields /> },
                    { value: "mpc-hc", title: "MPC-HC", content: <MpcFields /> },
                    { value: "mpv", title: "MPV", content: <MpvFields /> },
                    { value: "iina", title: "IINA", content: <IinaFields /> },
                ]}
            />
            <SettingsSaveButton />
        </>
    )
}

function IinaNotice() {
    return (
        <Alert intent="info-basic">
            For IINA to work correctly with Tovarin, make sure <b>Quit after all windows are closed</b> is{" "}
            <u>checked</u> and <b>Keep window open after playback finishes</b> is <u>unchecked</u> in your IINA general
            settings.
        </Alert>
    )
}

function VlcFields() {
    return (
        <>
            <div className="grid gap-4 md:grid-cols-3">
                <Field.Text name="vlcUsername" label="Username" />
                <Field.Text name="vlcPassword" label="Password" type="password" />
                <PortField name="vlcPort" />
            </div>
            <Field.Text name="vlcPath" label="Application path" />
        </>
    )
}

function MpcFields() {
    return (
        <div className="grid gap-4 md:grid-cols-[10rem_1fr]">
            <PortField name="mpcPort" />
            <Field.Text name="mpcPath" label="Application path" />
        </div>
    )
}

const MPV_PATHS: { [system: string]: string } = {
    windows: "e.g. C:/Program Files/mpv/mpv.exe",
    darwin: "e.g. /Applications/mpv.app/Contents/MacOS/mpv",
}

function MpvFields() {
    const system = useServerStatus()?.os ?? ""
    return (
        <>
            <div className="grid gap-4 md:grid-cols-2">
                <Field.Text
                    name="mpvSocket"
                    label="Socket"
                    placeholder="Leave empty for an auto-generated socket"
                    help="Set this only if you want Tovarin to attach to a specific mpv IPC socket."
                />
                <Field.Text
                    name="mpvPath"
                    label="Application path"
                    placeholder={MPV_PATHS[system] ?? "Defaults to CLI"}
                    help="Leave empty to use the CLI."
                />
            </div>
            <Field.Text name="mpvArgs" label="Options" placeholder="e.g. --no-config --mute=yes" />
        </>
    )
}

function IinaFields() {
    return (
        <>
            <div className="grid gap-4 md:grid-cols-2">
                <Field.Text name="iinaSocket" label="Socket" placeholder={`Default: '${getDefaultIinaSocket()}'`} />
                <Field.Text
                    name="iinaPath"
                    label="CLI path"
                    placeholder="Path to the IINA CLI"
                    help="Leave empty to use the CLI."
                />
            </div>
            <Field.Text name="iinaArgs" label="Options" placeholder="e.g. --mpv-mute=yes" />
        </>
    )
}
