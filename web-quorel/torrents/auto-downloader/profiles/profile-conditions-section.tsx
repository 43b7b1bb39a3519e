import { Plus } from "lucide-react"
import { useState } from "react"
import { Button } from "@/ui/feedback/button"
import { SortableList } from "@/ui/form/sortable-list"
import { createRowId } from "@/ui/form/sortable-value"
import { RuleBox } from "../rule-form/rule-box"
import { type EditedCondition, useEditedMember } from "./edited-profile"
import { ProfileConditionRow } from "./profile-condition-row"

const createCondition = (): EditedCondition => ({
    id: createRowId("condition"),
    term: "",
    isRegex: false,
    action: "score",
    score: 0,
})

export function ProfileConditionsSection() {
    const [conditions, setConditions] = useEditedMember("conditions")
    const [addedId, setAddedId] = useState<string>()

    function add() {
        const added = createCondition()
        setAddedId(added.id)
        setConditions([...conditions, added])
    }

    return (
        <RuleBox title="Conditions" description="Add conditions to filter torrents or adjust their score.">
            {conditions.length > 0 && (
                <SortableList
                    items={conditions}
                    getKey={({ id }) => id}
                    onSort={setConditions}
                    className="-mx-4 divide-y border-y"
                    rowClass="bg-transparent px-4 py-4 data-dragging:surface-float"
                >
                    {(condition) => (
                        <ProfileConditionRow
                            condition={condition}
                            isNew={condition.id === addedId}
                            onChange={(changed) =>
                                setConditions(conditions.map((each) => (each.id === changed.id ? changed : each)))
                            }
                            onRemove={() => setConditions(conditions.filter(({ id }) => id !== condition.id))}
                        />
                    )}
                </SortableList>
            )}
            <Button intent="gray-subtle" size="sm" leftIcon={<Plus />} onClick={add}>
                Add Condition
            </Button>
        </RuleBox>
    )
}
