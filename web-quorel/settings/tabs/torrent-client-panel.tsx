import { Magnet } from "lucide-react"
import { useServerStatus } from "@/core/state/server-status"
import { Field } from "@/ui/form/field"
import { PortField } from "@/ui/form/port-field"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { SettingsCard } from "../settings-card"
import { SettingsSections } from "./settings-sections"

const COUNT_FORMAT: Intl.NumberFormatOptions = { maximumFractionDigits: 0 }

const BUILT_IN = "tovarin"
const CLIENTS = [
    { value: "qbittorrent", label: "qBittorrent" },
    { value: "transmission", label: "Transmission" },
    { value: BUILT_IN, label: "Built-in" },
    { value: "none", label: "None" },
]

export function TorrentClientPanel() {
    const { settings, featureFlags } = useServerStatus() ?? {}
    const isOffered = ({ value }: { value: string }) => value !== BUILT_IN || !!featureFlags?.builtinTorrentClient
    return (
        <>
            <SettingsPageHeader title="Torrent Client" description="Configure the torrent client" icon={Magnet} />
            <SettingsCard>
                <Field.Select
                    name="defaultTorrentClient"
                    label="Default Torrent Client"
                    options={CLIENTS.filter(isOffered)}
                />
            </SettingsCard>
            <SettingsSections
                initial={settings?.torrent?.defaultTorrentClient ?? undefined}
                sections={[
                    { value: "qbittorrent", title: "qBittorrent", content: <QbittorrentFields /> },
                    {
                        value: "transmission",
                        title: "Transmission",
                        content: <ConnectionFields client="transmission" />,
                    },
                    { value: BUILT_IN, title: "Built-in", content: <BuiltInClientFields /> },
                ].filter(isOffered)}
            />
            <SettingsCard title="Integration">
                <Field.Switch
                    side="right"
                    name="showActiveTorrentCount"
                    label="Show active torrent count"
                    help="Show the number of active torrents in the sidebar. (Memory intensive)"
                />
                <Field.Switch side="right" name="openTorrentClientOnStart" label="Open torrent client on startup" />
            </SettingsCard>
            <SettingsSaveButton />
        </>
    )
}

function ConnectionFields({ client }: { client: "qbittorrent" | "transmission" }) {
    return (
        <>
            <Field.Text name={`${client}Host`} label="Host" />
            <div className="grid gap-4 md:grid-cols-3">
                <Field.Text name={`${client}Username`} label="Username" />
                <Field.Text name={`${client}Password`} label="Password" type="password" />
                <PortField name={`${client}Port`} />
            </div>
            <Field.Text name={`${client}Path`} label="Executable" />
        </>
    )
}

function QbittorrentFields() {
    return (
        <>
            <ConnectionFields client="qbittorrent" />
            <Field.Text
                name="qbittorrentTags"
                label="Tags"
                help="Comma separated tags to apply to downloaded torrents. e.g. tovarin,anime"
            />
            <Field.Text name="qbittorrentCategory" label="Category" help="Category to apply to downloaded torrents." />
        </>
    )
}

function BuiltInClientFields() {
    return (
        <>
            <div className="grid gap-4 md:grid-cols-2">
                <PortField name="tovarinPort" label="Listening port" />
                <Field.Number
                    name="tovarinMaxConnections"
                    label="Connections per torrent"
                    formatOptions={COUNT_FORMAT}
                />
                <Field.Number name="tovarinMaxActiveDownloads" label="Active downloads" formatOptions={COUNT_FORMAT} />
            </div>
            <div className="grid gap-4 md:grid-cols-2">
                <Field.Number name="tovarinDownloadLimit" label="Download limit (KB/s)" help="Set to 0 for no limit." />
                <Field.Number name="tovarinUploadLimit" label="Upload limit (KB/s)" help="Set to 0 for no limit." />
            </div>
        </>
    )
}
