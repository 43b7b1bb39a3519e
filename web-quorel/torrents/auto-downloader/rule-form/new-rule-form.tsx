import { useCreateAutoDownloaderRule } from "@/core/api/auto-downloader"
import { success } from "@/core/api/success-steps"
import type { AnimeMedia } from "@/core/records/anime-media"
import { Field } from "@/ui/form/field"
import { Form } from "@/ui/form/form"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"
import { useFilteredAutoDownloaderMedia } from "./media-filter"
import { RuleFormFields } from "./rule-form-fields"
import { refuseWithoutEpisodes, tellOfInvalidFields } from "./rule-refusals"
import { autoDownloaderRuleFormSchema, type RuleValues, toFormValues, toRule } from "./rule-schema"

interface NewRuleFormProps {
    mediaId?: number
    mediaList: AnimeMedia[]
    onSaved?: () => void
}

export function NewRuleForm({ mediaId, mediaList, onSaved }: NewRuleFormProps) {
    const [firstMedia] = useFilteredAutoDownloaderMedia(mediaList)
    const { mutateAsync: create, isPending } = useCreateAutoDownloaderRule(success("Rule created"))

    async function save(values: RuleValues): Promise<void> {
        refuseWithoutEpisodes(values)
        await create({ rule: { ...toRule(values), dbId: 0 } }, { onSuccess: () => onSaved?.() })
    }

    return (
        <Form
            schema={autoDownloaderRuleFormSchema}
            defaultValues={toFormValues({ mediaId: mediaId ?? firstMedia?.id })}
            onSubmit={save}
            onError={tellOfInvalidFields}
        >
            <LockableFieldset isLocked={isPending} className="space-y-5">
                <RuleFormFields type="create" mediaList={mediaList} isMediaGiven={!!mediaId}>
                    <div className="flex justify-end">
                        <Field.Submit role="create" loading={isPending} disableOnSuccess={false}>
                            Create
                        </Field.Submit>
                    </div>
                </RuleFormFields>
            </LockableFieldset>
        </Form>
    )
}
