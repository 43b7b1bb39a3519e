import { Field } from "@/ui/form/field"
import { WizardStepCard } from "./wizard-step-card"
import { WizardStepHeading } from "./wizard-step-heading"

export function WizardLibraryStep() {
    return (
        <>
            <WizardStepHeading title="Anime Library">
                Choose the folder where your anime files are stored. This is where Tovarin will scan for your
                collection.
            </WizardStepHeading>
            <WizardStepCard>
                <Field.DirectorySelector
                    name="libraryPath"
                    label="Anime Library Path"
                    help="Select the main folder containing your anime collection. You can add more folders later."
                    shouldExist
                />
            </WizardStepCard>
        </>
    )
}
