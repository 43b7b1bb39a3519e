import { useGetAnimeCollection } from "@/core/api/anilist"
import { useCreateAutoDownloaderRule } from "@/core/api/auto-downloader"
import { toast } from "@/core/browser/toast"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { useAnilistAnimeMediaList } from "@/core/state/anilist-anime-collection"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { Field } from "@/ui/form/field"
import { Form } from "@/ui/form/form"
import { Separator } from "@/ui/layout/separator"
import { RuleBox } from "../rule-form/rule-box"
import { RuleFilterFields } from "../rule-form/rule-filter-fields"
import { TitleComparisonField } from "../rule-form/title-comparison-field"
import { BatchRuleEntriesField, type BatchRuleEntriesFieldProps } from "./batch-rule-entries-field"
import { batchRuleSchema, toBatchRules } from "./batch-rules"

interface AutoDownloaderBatchRuleFormProps {
    rules: AutoDownloaderRule[]
    /** The requests are sent, and not yet answered. */
    onRuleCreated: () => void
}

/** Creates a rule for each of several anime. */
export function AutoDownloaderBatchRuleForm(props: AutoDownloaderBatchRuleFormProps) {
    const lists = { ...useGetAnimeCollection({ refetchOnMount: false }), data: useAnilistAnimeMediaList() }
    return (
        <RequestContent request={lists} title="Your anime could not be loaded" placeholder={<LoadingSpinner />}>
            {(mediaList) =>
                mediaList.length > 0 ? (
                    <BatchRuleForm {...props} mediaList={mediaList} />
                ) : (
                    <p className="text-muted text-sm">No media found in your library</p>
                )
            }
        </RequestContent>
    )
}

function BatchRuleForm({
    mediaList,
    rules,
    onRuleCreated,
}: AutoDownloaderBatchRuleFormProps & { mediaList: AnimeMedia[] }) {
    const { mutate: createRule, isPending } = useCreateAutoDownloaderRule()
    return (
        <Form
            schema={batchRuleSchema}
            onSubmit={(values) => {
                for (const rule of toBatchRules(values)) createRule({ rule })
                onRuleCreated()
            }}
            onError={(errors) => {
                console.error("Invalid rules", errors)
                toast.error("An error occurred, verify the fields.")
            }}
            stackClass="space-y-5"
        >
            <AutoDownloaderBatchRuleFields mediaList={mediaList} rules={rules} />
            <div className="flex justify-end">
                <Field.Submit role="create" loading={isPending} disableOnSuccess={false}>
                    Create
                </Field.Submit>
            </div>
        </Form>
    )
}

function AutoDownloaderBatchRuleFields(props: BatchRuleEntriesFieldProps) {
    return (
        <>
            <Field.Switch name="enabled" label="Enabled" />
            <Separator />
            <BatchRuleEntriesField {...props} />
            <RuleBox title="Title">
                <TitleComparisonField />
            </RuleBox>
            <RuleFilterFields />
        </>
    )
}
