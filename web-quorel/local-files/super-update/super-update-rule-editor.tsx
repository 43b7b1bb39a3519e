/*
 * Renders the fields for one metadata rule and keeps no state: values come from `edit`, and each
 * input reports just the fields it changes through `onUpdate`. The rule's type decides the labels,
 * the layout and whether the replacement is typed or chosen from a list. Choosing another type
 * goes through `toRuleType`, which may fill in defaults along with the type.
 */
import { X } from "lucide-react"
import { Checkbox } from "@/ui/fields/checkbox"
import { Select } from "@/ui/fields/select"
import { TextInput } from "@/ui/fields/text-input"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { isEpisodeType } from "./metadata-filter"
import type { SuperUpdateRule } from "./metadata-rules"

/**
 * Derived from the rule itself, so a new type there makes the compiler ask for its entry in
 * `TEXTS`. `RULE_TYPES` is a plain list without that check, and a type left out of it can't be
 * chosen.
 */
type RuleType = SuperUpdateRule["type"]

const RULE_TYPES: { value: RuleType; label: string }[] = [
    { value: "episode", label: "Episode Number" },
    { value: "anidb", label: "AniDB Episode" },
    { value: "type", label: "File Type" },
]

/**
 * The chosen `value` is stored as the rule's `replaceText`, so these strings have to be ones that
 * `isEpisodeType` accepts, or the list would show no selection.
 */
const FILE_TYPES = [
    { value: "main", label: "Main" },
    { value: "special", label: "Special" },
    { value: "nc", label: "NC" },
]

/**
 * The filter syntax for "episode" and "type" rules goes into `searchText`. An "anidb" rule uses
 * `searchText` for the text to find and has its filter in `anidbSearchText`, which is why its
 * label differs.
 */
const TEXTS: Record<RuleType, { search: string; searchPlaceholder: string; replacePlaceholder: string; help: string }> =
    {
        episode: {
            search: "Search",
            searchPlaceholder: "e.g.: >=1;<=12;!=5;type=main|special;!type=nc",
            replacePlaceholder: "e.g.: increment=1, decrement=1, start=1, or direct value like 5",
            help: "Operators: >=, <=, >, <, =, !=, ! | Types: type=main|special|nc, !type=special",
        },
        anidb: {
            search: "Find (Text/Regex)",
            searchPlaceholder: "Enter text or regex pattern",
            replacePlaceholder: "Replacement text (supports enumeration patterns)",
            help: "Supports regex patterns and case sensitivity options",
        },
        type: {
            search: "Search",
            searchPlaceholder: "e.g.: >=1;<12;=5;type=main;!type=special",
            replacePlaceholder: "Select type",
            help: "Same operators as episode: >=, <=, >, <, =, !=, ! | Types: type=main, !type=special",
        },
    }

interface SuperUpdateRuleEditorProps {
    edit: SuperUpdateRule
    index: number
    /**
     * Receives only the changed fields. The parent has to merge them into the rule, or the other
     * fields would be lost.
     */
    onUpdate: (changes: Partial<SuperUpdateRule>) => void
    onRemove: () => void
}

export function SuperUpdateRuleEditor({ edit, index, onUpdate, onRemove }: SuperUpdateRuleEditorProps) {
    const { type } = edit
    const texts = TEXTS[type]
    // Built once because its place depends on the type: beside the rule type for "episode" and
    // "type", but on a row of its own for "anidb", where the optional filter takes the first row.
    // A "type" rule may still hold text from an earlier type, such as "increment=1". The list then
    // shows its placeholder, and the stored text stays until the user picks a value.
    const searchAndReplace = (
        <>
            <TextInput
                label={texts.search}
                placeholder={texts.searchPlaceholder}
                value={edit.searchText}
                onValueChange={(searchText) => onUpdate({ searchText })}
            />
            {type === "type" ? (
                <Select
                    label="Replace"
                    placeholder={texts.replacePlaceholder}
                    options={FILE_TYPES}
                    value={isEpisodeType(edit.replaceText) ? edit.replaceText : ""}
                    onValueChange={(replaceText) => onUpdate({ replaceText })}
                />
            ) : (
                <TextInput
                    label="Replace"
                    placeholder={texts.replacePlaceholder}
                    value={edit.replaceText}
                    onValueChange={(replaceText) => onUpdate({ replaceText })}
                />
            )}
        </>
    )
    // The number counts from 1 and follows the position, so removing the first rule turns "Rule 2"
    // into "Rule 1". The cast of `chosen` holds because the options come from `RULE_TYPES`. The
    // regex and case options appear for "anidb" rules only; an unset option shows as unchecked,
    // and any value but true is stored as false.
    return (
        <fieldset aria-label={`Rule ${index + 1}`} className="space-y-3 rounded-xl border p-4">
            <div className="flex gap-4">
                <span className="mt-6.5 shrink-0 self-start font-semibold text-muted text-sm leading-10 tabular-nums">
                    #{index + 1}
                </span>
                <Select
                    label="Rule type"
                    fieldClass="w-44 shrink-0"
                    options={RULE_TYPES}
                    value={type}
                    onValueChange={(chosen) => onUpdate(toRuleType(chosen as RuleType))}
                />
                {type === "anidb" ? (
                    <TextInput
                        label="Filter (Optional)"
                        placeholder="e.g.: anidb>=1;anidb=S1;anidb!=C2;type=special"
                        help="AniDB operators: anidb>=, anidb<=, anidb=, anidb!=, !anidb= | Format: numbers (1,12) or prefixed (S1,C2,T1)"
                        value={edit.anidbSearchText}
                        onValueChange={(anidbSearchText) => onUpdate({ anidbSearchText })}
                    />
                ) : (
                    searchAndReplace
                )}
                <NamedIconButton
                    label="Remove rule"
                    intent="alert-subtle"
                    className="mt-7 shrink-0"
                    icon={<X />}
                    onClick={onRemove}
                />
            </div>
            {type === "anidb" && (
                <>
                    <div className="flex gap-4">{searchAndReplace}</div>
                    <div className="flex gap-6">
                        <Checkbox
                            label="Use regex"
                            fieldClass="w-auto"
                            value={edit.useRegex ?? false}
                            onValueChange={(value) => onUpdate({ useRegex: value === true })}
                        />
                        <Checkbox
                            label="Case sensitive"
                            fieldClass="w-auto"
                            value={edit.caseSensitive ?? false}
                            onValueChange={(value) => onUpdate({ caseSensitive: value === true })}
                        />
                    </div>
                </>
            )}
            <p className="text-muted text-xs">{texts.help}</p>
        </fieldset>
    )
}

/**
 * Returns the changes to a rule when the user selects another type. An "anidb" rule replaces the whole value by
 * default.
 */
function toRuleType(type: RuleType): Partial<SuperUpdateRule> {
    // The group in the pattern makes the old value available as `$1`, so the replacement "S$1"
    // turns "1" into "S1". This needs `useRegex`, or the pattern would be taken as plain text. The
    // other types change nothing but `type`, so texts already entered stay in the rule.
    return type === "anidb" ? { type, searchText: "^(.*)$", useRegex: true } : { type }
}
