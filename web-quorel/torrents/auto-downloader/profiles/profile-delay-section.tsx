import { RuleBox } from "../rule-form/rule-box"
import { useEditedMember } from "./edited-profile"
import { WholeNumberInput } from "./whole-number-input"

export function ProfileDelaySection() {
    const [delay, setDelay] = useEditedMember("delayMinutes")
    const [skipScore, setSkipScore] = useEditedMember("skipDelayScore")
    return (
        <RuleBox
            title="Delay"
            description="Wait for better releases before downloading. The delay period will start once a first match is found. If a higher delay profile is assigned to a rule or applied globally, this one will be ignored."
        >
            <WholeNumberInput
                label="Delay"
                placeholder="0"
                min={0}
                rightAddon="minutes"
                help="Wait this many minutes before downloading"
                value={delay}
                onValueChange={setDelay}
            />
            {delay > 0 && (
                <WholeNumberInput
                    label="Skip Delay Score"
                    placeholder="0"
                    min={0}
                    help="Skip the delay if torrent score exceeds this value"
                    value={skipScore}
                    onValueChange={setSkipScore}
                />
            )}
        </RuleBox>
    )
}
