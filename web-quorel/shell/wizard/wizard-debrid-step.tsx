/*
 * Lets the user choose a debrid service and enter its API key. Both fields belong to the
 * surrounding wizard form, so the step stores nothing itself and only watches the selection.
 */
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { WizardStepCard } from "./wizard-step-card"
import { WizardStepHeading } from "./wizard-step-heading"

/**
 * `none` is an ordinary value of the form and is sent to the server like the others.
 */
const PROVIDERS = [
    { value: "none", label: "None" },
    { value: "torbox", label: "TorBox" },
    { value: "realdebrid", label: "Real-Debrid" },
    { value: "alldebrid", label: "AllDebrid" },
    { value: "premiumize", label: "Premiumize" },
]

export function WizardDebridStep() {
    const provider: string = useWatch({ name: "debridProvider" })
    // Decides only whether the key's field is shown. A key typed for TorBox survives a switch to
    // `none` and is back when TorBox is selected again.
    const hasProvider = provider !== "none" && provider !== ""

    return (
        <>
            <WizardStepHeading title="Debrid Service">
                Debrid services offer faster downloads and instant streaming from the cloud.
            </WizardStepHeading>
            <WizardStepCard>
                <Field.Select name="debridProvider" label="Debrid Service" options={PROVIDERS} />
                {hasProvider && (
                    <Field.Text
                        name="debridApiKey"
                        label="API Key"
                        type="password"
                        help="The API key provided by the debrid service."
                    />
                )}
            </WizardStepCard>
        </>
    )
}
