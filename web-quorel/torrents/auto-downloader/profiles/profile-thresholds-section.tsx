import { TextInput } from "@/ui/fields/text-input"
import { ThresholdInput } from "@/ui/fields/threshold-input"
import { RuleBox } from "../rule-form/rule-box"
import { useEditedMember } from "./edited-profile"

export function ProfileThresholdsSection() {
    const [minimumScore, setMinimumScore] = useEditedMember("minimumScore")
    const [minSeeders, setMinSeeders] = useEditedMember("minSeeders")
    const [minSize, setMinSize] = useEditedMember("minSize")
    const [maxSize, setMaxSize] = useEditedMember("maxSize")
    return (
        <RuleBox title="Thresholds">
            <ThresholdInput
                label="Minimum Score"
                help="Torrents with a score lower than this will be rejected"
                value={minimumScore}
                onValueChange={setMinimumScore}
            />
            <div className="grid gap-x-3 gap-y-4 sm:grid-cols-3">
                <ThresholdInput label="Min Seeders" min={0} value={minSeeders} onValueChange={setMinSeeders} />
                <TextInput label="Min Size" placeholder="e.g. 100MB" value={minSize} onValueChange={setMinSize} />
                <TextInput
                    label="Max Size"
                    placeholder="e.g. 2GB or 10GiB"
                    value={maxSize}
                    onValueChange={setMaxSize}
                />
            </div>
        </RuleBox>
    )
}
