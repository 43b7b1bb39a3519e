import { useState } from "react"
import { useDeleteAutoDownloaderRule, useUpdateAutoDownloaderRule } from "@/core/api/auto-downloader"
import { pickChanges } from "@/core/api/record-change"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { DangerZone } from "@/ui/form/danger-zone"
import { EditedForm } from "@/ui/form/edited-form"
import { NO_EDITS } from "@/ui/form/edits"
import { Field } from "@/ui/form/field"
import { RuleFormFields } from "./rule-form-fields"
import { refuseWithoutEpisodes, tellOfInvalidFields } from "./rule-refusals"
import { autoDownloaderRuleFormSchema, type RuleValues, toFormValues, toRule } from "./rule-schema"
import { RuleSimulationButton } from "./rule-simulation-button"

interface StoredRuleFormProps {
    rule: AutoDownloaderRule
    mediaList: AnimeMedia[]
    onSaved?: () => void
    onDeleted?: () => void
}

/** Edits a stored rule. If another device changes the rule, the form shows the changes after the next save. */
export function StoredRuleForm({ rule, mediaList, onSaved, onDeleted }: StoredRuleFormProps) {
    const [stored, setStored] = useState(rule)
    const [edits, setEdits] = useState(NO_EDITS)
    const ruleId = rule.dbId ?? 0
    const media = mediaList.find(({ id }) => id === rule.mediaId)
    const show = ({ comparisonTitle, ...others }: AutoDownloaderRule) =>
        toFormValues({ ...others, comparisonTitle: comparisonTitle || media?.title?.romaji })
    const complete = (given: AutoDownloaderRule): AutoDownloaderRule => toRule(show(given))
    const update = useUpdateAutoDownloaderRule(complete)
    const deletion = useDeleteAutoDownloaderRule(ruleId)
    const isBusy = update.isPending || deletion.isPending

    async function save(values: RuleValues): Promise<void> {
        refuseWithoutEpisodes(values)
        const changes = pickChanges<AutoDownloaderRule>(complete(stored), toRule(values))
        const saved = await update.mutateAsync({ ...changes, dbId: ruleId }, { onSuccess: () => onSaved?.() })
        if (saved) setStored(saved.sent.rule)
    }

    return (
        <div className="relative space-y-6">
            <EditedForm
                schema={autoDownloaderRuleFormSchema}
                stored={show(stored)}
                edits={edits}
                setEdits={setEdits}
                save={save}
                onError={tellOfInvalidFields}
                stackClass="space-y-5"
            >
                <RuleFormFields type="edit" mediaList={mediaList} isMediaGiven={false}>
                    <div className="flex items-center justify-between gap-2">
                        <RuleSimulationButton
                            ruleId={ruleId}
                            comparisonTitle={stored.comparisonTitle}
                            isBusy={isBusy}
                        />
                        <Field.Submit role="update" loading={isBusy} disableOnSuccess={false}>
                            Update
                        </Field.Submit>
                    </div>
                </RuleFormFields>
            </EditedForm>
            <DangerZone
                actionText="Delete this rule"
                onDelete={() => deletion.mutateAsync(undefined, { onSuccess: onDeleted })}
            />
        </div>
    )
}
