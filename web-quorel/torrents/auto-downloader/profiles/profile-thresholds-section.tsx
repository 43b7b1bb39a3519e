import { ThresholdInput } from "@/ui/fields/threshold-input"
import { ReleaseThresholds } from "../../release-thresholds"
import { RuleBox } from "../rule-form/rule-box"
import { useEditedMember } from "./edited-profile"

export function ProfileThresholdsSection() {
    const [minimumScore, setMinimumScore] = useEditedMember("minimumScore")
    return (
        <RuleBox title="Thresholds">
            <ThresholdInput
                label="Minimum Score"
                help="Torrents with a score lower than this will be rejected"
                value={minimumScore}
                onValueChange={setMinimumScore}
            />
            <ReleaseThresholds
                minSeeders={useEditedMember("minSeeders")}
                minSize={useEditedMember("minSize")}
                maxSize={useEditedMember("maxSize")}
            />
        </RuleBox>
    )
}
