import { SortableValueList } from "@/ui/form/sortable-value-list"
import { RELEASE_GROUP_PRESETS } from "../rule-form/filter-presets"
import { RuleBox } from "../rule-form/rule-box"
import { useEditedMember } from "./edited-profile"

const RESOLUTION_PRESETS = ["2160p", "1080p", "720p", "540p", "480p"]

export function ProfileReleaseGroupsSection() {
    const [releaseGroups, setReleaseGroups] = useEditedMember("releaseGroups")
    return (
        <RuleBox
            title="Release Groups"
            description="List of release groups to look for. If empty, any release group will be accepted. Rules can override this."
        >
            <SortableValueList
                items={releaseGroups}
                onChange={setReleaseGroups}
                kind="releaseGroup"
                presets={RELEASE_GROUP_PRESETS}
                itemName="release group"
                addText="Add Release Group"
            />
        </RuleBox>
    )
}

export function ProfileResolutionsSection() {
    const [resolutions, setResolutions] = useEditedMember("resolutions")
    return (
        <RuleBox
            title="Resolutions"
            description="Drag and drop to reorder. The first matching resolution will be picked. Rules can override this."
        >
            <SortableValueList
                items={resolutions}
                onChange={setResolutions}
                kind="resolution"
                presets={RESOLUTION_PRESETS}
                itemName="resolution"
                addText="Add Resolution"
            />
        </RuleBox>
    )
}
