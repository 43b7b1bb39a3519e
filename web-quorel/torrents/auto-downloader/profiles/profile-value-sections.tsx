import { Plus, Trash2 } from "lucide-react"
import { Button, IconButton } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { SortableList } from "@/ui/form/sortable-list"
import { RELEASE_GROUP_PRESETS } from "../rule-form/filter-presets"
import { RuleBox } from "../rule-form/rule-box"
import { createEditorId, type EditorItem, useEditedMember } from "./edited-profile"
import { SortableEditorRow } from "./sortable-editor-row"

const RESOLUTION_PRESETS = ["2160p", "1080p", "720p", "540p", "480p"]

export function ProfileReleaseGroupsSection() {
    const [releaseGroups, setReleaseGroups] = useEditedMember("releaseGroups")
    return (
        <RuleBox
            title="Release Groups"
            description="List of release groups to look for. If empty, any release group will be accepted. Rules can override this."
        >
            <ValueList
                items={releaseGroups}
                onChange={setReleaseGroups}
                createItem={(value) => ({ id: createEditorId("releaseGroup"), value })}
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
            <ValueList
                items={resolutions}
                onChange={setResolutions}
                createItem={(value) => ({ id: createEditorId("resolution"), value })}
                presets={RESOLUTION_PRESETS}
                itemName="resolution"
                addText="Add Resolution"
            />
        </RuleBox>
    )
}

interface ValueListProps {
    items: EditorItem[]
    onChange: (items: EditorItem[]) => void
    createItem: (value: string) => EditorItem
    presets: string[]
    itemName: string
    addText: string
}

function ValueList({ items, onChange, createItem, presets, itemName, addText }: ValueListProps) {
    const append = (value: string) => onChange([...items, createItem(value)])
    return (
        <>
            <div className="flex flex-wrap gap-1.5">
                {presets.map((preset) => (
                    <Button
                        key={preset}
                        intent="gray-subtle"
                        size="xs"
                        rounded
                        disabled={items.some(({ value }) => value === preset)}
                        onClick={() => append(preset)}
                    >
                        {preset}
                    </Button>
                ))}
            </div>
            {items.length > 0 && (
                <SortableList items={items} getKey={({ id }) => id} onSort={onChange} className="space-y-2">
                    {({ id, value }) => {
                        const name = value || itemName
                        return (
                            <SortableEditorRow name={name}>
                                <div className="flex items-center gap-2">
                                    <TextInput
                                        aria-label={itemName}
                                        value={value}
                                        onValueChange={(typed) =>
                                            onChange(
                                                items.map((item) => (item.id === id ? { id, value: typed } : item)),
                                            )
                                        }
                                    />
                                    <IconButton
                                        intent="alert-subtle"
                                        icon={<Trash2 />}
                                        aria-label={`Remove ${name}`}
                                        onClick={() => onChange(items.filter((item) => item.id !== id))}
                                    />
                                </div>
                            </SortableEditorRow>
                        )
                    }}
                </SortableList>
            )}
            <Button intent="gray-subtle" size="sm" leftIcon={<Plus />} onClick={() => append("")}>
                {addText}
            </Button>
        </>
    )
}
