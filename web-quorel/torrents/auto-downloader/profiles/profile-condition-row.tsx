import { Trash2 } from "lucide-react"
import { IconButton } from "@/ui/feedback/button"
import { Checkbox } from "@/ui/fields/checkbox"
import { Select } from "@/ui/fields/select"
import { TextInput } from "@/ui/fields/text-input"
import { SortableEditorRow } from "@/ui/form/sortable-editor-row"
import type { EditedCondition } from "./edited-profile"
import { WholeNumberInput } from "./whole-number-input"

const ACTIONS: { value: NonNullable<EditedCondition["action"]>; label: string }[] = [
    { value: "score", label: "Score" },
    { value: "block", label: "Block" },
    { value: "require", label: "Require" },
]

const HIGHEST_SCORE = 999_999

interface ProfileConditionRowProps {
    condition: EditedCondition
    isNew: boolean
    onChange: (condition: EditedCondition) => void
    onRemove: () => void
}

export function ProfileConditionRow({ condition, isNew, onChange, onRemove }: ProfileConditionRowProps) {
    const { term, isRegex, action, score } = condition
    const name = term || "condition"
    return (
        <SortableEditorRow name={name}>
            <div className="space-y-3">
                <TextInput
                    autoFocus={isNew}
                    aria-label="Term"
                    placeholder="e.g. Blu-Ray, BluRay or \b(group)\bi"
                    help="Comma-separated case insensitive values or regex pattern"
                    value={term ?? ""}
                    onValueChange={(typed) => onChange({ ...condition, term: typed })}
                />
                <div className="grid gap-3 sm:grid-cols-2">
                    <Select
                        label="Action:"
                        options={ACTIONS}
                        value={action ?? ""}
                        onValueChange={(chosen) =>
                            onChange({ ...condition, action: chosen as EditedCondition["action"] })
                        }
                    />
                    {action === "score" && (
                        <WholeNumberInput
                            label="Score:"
                            placeholder="Score"
                            min={-HIGHEST_SCORE}
                            max={HIGHEST_SCORE}
                            value={score ?? 0}
                            onValueChange={(typed) => onChange({ ...condition, score: typed })}
                        />
                    )}
                </div>
                <div className="flex items-center justify-between">
                    <Checkbox
                        label="Regex"
                        value={!!isRegex}
                        onValueChange={(checked) => onChange({ ...condition, isRegex: checked === true })}
                    />
                    <IconButton
                        intent="alert-subtle"
                        icon={<Trash2 />}
                        aria-label={`Remove ${name}`}
                        onClick={onRemove}
                    />
                </div>
            </div>
        </SortableEditorRow>
    )
}
