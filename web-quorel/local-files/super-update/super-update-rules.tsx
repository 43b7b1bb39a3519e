/*
 * Lists the metadata rules with an editor for each, and lets the user add, change and remove them.
 * The list belongs to the parent: every action builds a complete new array and passes it to
 * `onChange`.
 */
import { Plus } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { EmptyNote } from "@/ui/feedback/empty-note"
import type { SuperUpdateRule } from "./metadata-rules"
import { SuperUpdateRuleEditor } from "./super-update-rule-editor"

interface SuperUpdateRulesProps {
    rules: SuperUpdateRule[]
    onChange: (rules: SuperUpdateRule[]) => void
}

/**
 * The `id` serves as the React key and tells updates and removals which rule they concern. The
 * regex and case options are left unset, which the editor shows as unchecked.
 */
const createRule = (): SuperUpdateRule => ({
    id: String(Date.now()),
    type: "episode",
    searchText: "",
    anidbSearchText: "",
    replaceText: "",
})

export function SuperUpdateRules({ rules, onChange }: SuperUpdateRulesProps) {
    // The handlers copy the array and never modify it. The empty draft is a shared constant, so
    // pushing into its `rules` would make the added rule reappear after a reset.
    return (
        <div className="space-y-3">
            {rules.length === 0 && (
                <EmptyNote className="py-6">No metadata edit rules. Click "Add Rule" to create one.</EmptyNote>
            )}
            {rules.map((rule, index) => (
                <SuperUpdateRuleEditor
                    key={rule.id}
                    edit={rule}
                    index={index}
                    onUpdate={(changes) =>
                        onChange(rules.map((each) => (each.id === rule.id ? { ...each, ...changes } : each)))
                    }
                    onRemove={() => onChange(rules.filter(({ id }) => id !== rule.id))}
                />
            ))}
            <Button
                size="sm"
                intent="gray-subtle"
                leftIcon={<Plus />}
                onClick={() => onChange([...rules, createRule()])}
            >
                Add Rule
            </Button>
        </div>
    )
}
