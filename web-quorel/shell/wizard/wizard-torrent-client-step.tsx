import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { PortField } from "@/ui/form/port-field"
import { CardDescription, CardTitle } from "@/ui/layout/card"
import { useRestoreEmptyPorts } from "./use-restore-empty-ports"
import { WizardStepCard } from "./wizard-step-card"
import { WizardStepHeading } from "./wizard-step-heading"

const CLIENTS = [
    { value: "qbittorrent", label: "qBittorrent" },
    { value: "transmission", label: "Transmission" },
    { value: "none", label: "None" },
]

const PORTS = ["qbittorrentPort"]

export function WizardTorrentClientStep() {
    const client: string = useWatch({ name: "defaultTorrentClient" })
    const restoreEmptyPorts = useRestoreEmptyPorts(PORTS)

    return (
        <>
            <WizardStepHeading title="Downloading">Configure your torrent client for downloading.</WizardStepHeading>
            <WizardStepCard>
                <div className="space-y-1.5">
                    <CardTitle>Torrent Client</CardTitle>
                    <CardDescription>Client used to download anime torrents</CardDescription>
                </div>
                <Field.Select
                    name="defaultTorrentClient"
                    label="Client"
                    options={CLIENTS}
                    onChange={restoreEmptyPorts}
                />
            </WizardStepCard>
            {client === "qbittorrent" && <ClientSettings title="qBittorrent Settings" client="qbittorrent" />}
            {client === "transmission" && <ClientSettings title="Transmission Settings" client="transmission" />}
        </>
    )
}

function ClientSettings({ title, client }: { title: string; client: "qbittorrent" | "transmission" }) {
    return (
        <WizardStepCard key={client}>
            <CardTitle>{title}</CardTitle>
            <Field.Text name={`${client}Host`} label="Host" />
            <div className="grid gap-5 sm:grid-cols-3">
                <Field.Text name={`${client}Username`} label="Username" />
                <Field.Text name={`${client}Password`} label="Password" type="password" />
                <PortField name={`${client}Port`} />
            </div>
            <Field.Text name={`${client}Path`} label="Executable Path" />
        </WizardStepCard>
    )
}
