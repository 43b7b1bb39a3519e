import type { z } from "zod"
import {
    useCreateAutoDownloaderRule,
    useDeleteAutoDownloaderRule,
    useUpdateAutoDownloaderRule,
} from "@/core/api/auto-downloader"
import { toast } from "@/core/browser/toast"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { useAnilistAnimeMediaList } from "@/core/state/anilist-anime-collection"
import { DangerZone } from "@/ui/form/danger-zone"
import { Field } from "@/ui/form/field"
import { Form } from "@/ui/form/form"
import { FormFields } from "@/ui/form/form-fields"
import { useFilteredAutoDownloaderMedia } from "./media-filter"
import { RuleFormFields } from "./rule-form-fields"
import { autoDownloaderRuleFormSchema, toFormValues, toRule } from "./rule-schema"
import { RuleSimulationButton } from "./rule-simulation-button"

interface AutoDownloaderRuleFormProps {
    type: "create" | "edit"
    /** The one to edit. */
    rule?: AutoDownloaderRule
    /** Without it, the user chooses the anime of a new rule. */
    mediaId?: number
    /** After a rule has been created or updated, while the form is still there. */
    onRuleCreatedOrDeleted?: () => void
}

const NO_MEDIA: AnimeMedia[] = []

export function AutoDownloaderRuleForm({ type, rule, mediaId, onRuleCreatedOrDeleted }: AutoDownloaderRuleFormProps) {
    const mediaList = useAnilistAnimeMediaList() ?? NO_MEDIA
    const [firstMedia] = useFilteredAutoDownloaderMedia(mediaList)
    const ruleId = rule?.dbId ?? 0
    const creation = useCreateAutoDownloaderRule()
    const update = useUpdateAutoDownloaderRule()
    const deletion = useDeleteAutoDownloaderRule(ruleId)
    const isBusy = creation.isPending || update.isPending || deletion.isPending

    if (type === "create" && mediaList.length === 0) {
        return <p className="py-6 text-center text-muted">No media found in your library</p>
    }

    function save(values: z.output<typeof autoDownloaderRuleFormSchema>) {
        if (values.episodeType === "selected" && values.episodeNumbers.length === 0) {
            return toast.error("You must specify at least one episode number")
        }
        const options = { onSuccess: () => onRuleCreatedOrDeleted?.() }
        if (type === "create") return creation.mutateAsync({ rule: { ...toRule(values), dbId: 0 } }, options)
        if (ruleId) return update.mutateAsync({ rule: { ...toRule(values), dbId: ruleId } }, options)
    }

    return (
        <div className="relative space-y-6">
            <Form
                schema={autoDownloaderRuleFormSchema}
                defaultValues={toFormValues({ ...rule, mediaId: mediaId ?? rule?.mediaId ?? firstMedia?.id })}
                onSubmit={save}
                onError={() => toast.error("An error occurred, verify the fields.")}
            >
                <FormFields isLocked={creation.isPending} className="space-y-5">
                    <RuleFormFields type={type} rule={rule} mediaList={mediaList} isMediaGiven={!!mediaId}>
                        <div className="flex items-center justify-between gap-2">
                            {type === "edit" && ruleId > 0 && (
                                <RuleSimulationButton
                                    ruleId={ruleId}
                                    comparisonTitle={rule?.comparisonTitle}
                                    isBusy={isBusy}
                                />
                            )}
                            <Field.Submit role={type} loading={isBusy} disableOnSuccess={false} className="ml-auto">
                                {type === "create" ? "Create" : "Update"}
                            </Field.Submit>
                        </div>
                    </RuleFormFields>
                </FormFields>
            </Form>
            {type === "edit" && ruleId > 0 && (
                <DangerZone actionText="Delete this rule" onDelete={() => deletion.mutateAsync()} />
            )}
        </div>
    )
}
