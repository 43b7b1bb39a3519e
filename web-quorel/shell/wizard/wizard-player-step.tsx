import type { ReactNode } from "react"
import type { ServerStatus } from "@/core/records/server-status"
import { Alert } from "@/ui/feedback/alert"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { PortField } from "@/ui/form/port-field"
import { ContentSwap } from "@/ui/layout/content-swap"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { useRestoreEmptyPorts } from "./use-restore-empty-ports"
import { WizardStepCard } from "./wizard-step-card"
import { WizardStepHeading } from "./wizard-step-heading"

const PLAYERS = [
    { value: "mpv", label: "MPV (Recommended)" },
    { value: "vlc", label: "VLC" },
    { value: "mpc-hc", label: "MPC-HC", system: "windows" },
    { value: "iina", label: "IINA", system: "darwin" },
]

const PORTS = ["vlcPort", "mpcPort"]

export function WizardPlayerStep({ status: { os } }: { status: ServerStatus }) {
    const player: string = useWatch({ name: "defaultPlayer" })
    const restoreEmptyPorts = useRestoreEmptyPorts(PORTS)

    return (
        <>
            <WizardStepHeading title="External Media Player">
                Configure your preferred external media player for watching anime and tracking progress automatically.
            </WizardStepHeading>
            <Alert
                intent="info-basic"
                description="Tovarin Quorel includes a built-in media player that is enabled by default. You can still configure an external media player."
            />
            <WizardStepCard>
                <Field.Select
                    name="defaultPlayer"
                    label="Desktop Media Player"
                    required
                    options={PLAYERS.filter(({ system }) => !system || system === os)}
                    onChange={restoreEmptyPorts}
                    help={
                        os === "darwin"
                            ? "Both MPV and IINA are recommended for macOS."
                            : "MPV is recommended for better subtitle rendering, torrent streaming."
                    }
                />
                <ContentSwap current={player}>
                    {(shown) => (
                        <PageWrapper
                            initial={{ opacity: 0, scale: 0.97 }}
                            exit={{ opacity: 0 }}
                            transition={{ duration: 0.2 }}
                            className="origin-top space-y-5"
                        >
                            {PLAYER_SETUPS[shown]}
                        </PageWrapper>
                    )}
                </ContentSwap>
            </WizardStepCard>
        </>
    )
}

const PLAYER_SETUPS: Record<string, ReactNode> = {
    mpv: (
        <p className="text-muted-highlight text-sm">
            On Windows, install MPV easily using Scoop or Chocolatey. On macOS, install MPV using Homebrew.
        </p>
    ),
    iina: (
        <Alert intent="info">
            For IINA to work correctly with Tovarin, make sure <strong>Quit after all windows are closed</strong> is{" "}
            <u>checked</u> and <strong>Keep window open after playback finishes</strong> is <u>unchecked</u> in your
            IINA general settings.
        </Alert>
    ),
    vlc: (
        <>
            <h3 className="font-semibold text-lg">VLC Configuration</h3>
            <div className="grid gap-5 sm:grid-cols-2">
                <Field.Text name="mediaPlayerHost" label="Host" />
                <PortField name="vlcPort" />
                <Field.Text name="vlcUsername" label="Username" />
                <Field.Text name="vlcPassword" label="Password" type="password" />
            </div>
            <Field.Text name="vlcPath" label="VLC Executable Path" />
        </>
    ),
    "mpc-hc": (
        <>
            <h3 className="font-semibold text-lg">MPC-HC Configuration</h3>
            <div className="grid gap-5 sm:grid-cols-2">
                <Field.Text name="mediaPlayerHost" label="Host" />
                <PortField name="mpcPort" />
            </div>
            <Field.Text name="mpcPath" label="MPC-HC Executable Path" />
        </>
    ),
}
