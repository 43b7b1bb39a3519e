import { CodeField } from "@/ui/code/code-editor"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { Separator } from "@/ui/layout/separator"
import { LocalFilesDataSection } from "./local-files-data-section"

const ALGORITHMS = [
    { value: "-", label: "Levenshtein + Sorensen-Dice (Default)" },
    { value: "sorensen-dice", label: "Sorensen-Dice" },
    { value: "jaccard", label: "Jaccard" },
]

const SAMPLE_CONFIG = JSON.stringify(
    { matching: { rules: [] }, hydration: { rules: [] }, logs: { verbose: false } },
    null,
    2,
)

export function AdvancedLibrarySettings() {
    const isLegacy: boolean | undefined = useWatch({ name: "scannerUseLegacyMatching" })
    return (
        <>
            {!isLegacy && (
                <CodeField
                    name="scannerConfig"
                    label="Scanner Configuration"
                    help="Configure advanced scanner rules in JSON format. This allows you to define custom matching and hydration rules for your library."
                    language="json"
                    placeholder={SAMPLE_CONFIG}
                    className="h-100"
                />
            )}
            <Field.Switch
                side="right"
                name="scannerUseLegacyMatching"
                label="Use legacy matching algorithm"
                help="Enable to use the legacy matching algorithms. (Versions 3.4 and below)"
                moreHelp="The legacy matching algorithm uses simpler methods which may be less accurate."
            />
            {isLegacy && (
                <div className="grid gap-4 md:grid-cols-2">
                    <Field.Select
                        name="scannerMatchingAlgorithm"
                        label="Matching algorithm"
                        help="Choose the algorithm used to match files to AniList entries."
                        options={ALGORITHMS}
                    />
                    <Field.Number
                        name="scannerMatchingThreshold"
                        label="Matching threshold"
                        help="The minimum score required for a file to be matched to an AniList entry. Default is 0.5."
                        placeholder="0.5"
                        max={1}
                        step={0.1}
                        formatOptions={{ minimumFractionDigits: 1, maximumFractionDigits: 1 }}
                    />
                </div>
            )}
            <Separator />
            <LocalFilesDataSection />
        </>
    )
}
