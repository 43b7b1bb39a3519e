import { useRef } from "react"
import type { z } from "zod"
import { useCreateAutoDownloaderRules, useGetAutoDownloaderRules } from "@/core/api/auto-downloader"
import { reportFailedMutation } from "@/core/api/failure-toasts"
import { toast } from "@/core/browser/toast"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { Field } from "@/ui/form/field"
import { Form, type FormMethods } from "@/ui/form/form"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"
import { countOf } from "@/ui/foundation/count-of"
import { Separator } from "@/ui/layout/separator"
import { RuleBox } from "../rule-form/rule-box"
import { RuleFilterFields } from "../rule-form/rule-filter-fields"
import { TitleComparisonField } from "../rule-form/title-comparison-field"
import { UserMediaLoader } from "../rule-form/user-media-loader"
import { BatchRuleEntriesField, type BatchRuleEntriesFieldProps } from "./batch-rule-entries-field"
import { batchRuleSchema, isFilledIn, toBatchRule } from "./batch-rules"

interface AutoDownloaderBatchRuleFormProps {
    /** Called after all rules have been created, unless the form has been closed. */
    onRuleCreated: () => void
}

export function AutoDownloaderBatchRuleForm({ onRuleCreated }: AutoDownloaderBatchRuleFormProps) {
    const existing = useGetAutoDownloaderRules()
    return (
        <UserMediaLoader>
            {(mediaList) =>
                mediaList.length > 0 ? (
                    <RequestContent
                        request={existing}
                        title="The rules could not be loaded"
                        placeholder={<LoadingSpinner />}
                    >
                        {(rules) => <BatchRuleForm mediaList={mediaList} rules={rules} onRuleCreated={onRuleCreated} />}
                    </RequestContent>
                ) : (
                    <p className="text-muted text-sm">No media found in your library</p>
                )
            }
        </UserMediaLoader>
    )
}

function BatchRuleForm({ onRuleCreated, ...lists }: AutoDownloaderBatchRuleFormProps & BatchRuleEntriesFieldProps) {
    const { mutateAsync: createRules, isPending } = useCreateAutoDownloaderRules()
    const form = useRef<FormMethods<typeof batchRuleSchema>>(null)
    const entriesField = useRef<HTMLElement>(null)

    async function create({ entries, ...shared }: z.output<typeof batchRuleSchema>) {
        const sent = entries.filter(isFilledIn)
        const replies = await createRules(sent.map((entry) => toBatchRule(entry, shared)))
        for (const reply of replies) if (reply.status === "rejected") reportFailedMutation(reply.reason)
        const refused = sent.filter((_, index) => replies[index]?.status === "rejected")
        const createdCount = sent.length - refused.length
        if (createdCount > 0) toast.success(`${countOf(createdCount, "rule")} created`)
        if (refused.length > 0) {
            form.current?.setValue("entries", refused)
            entriesField.current?.scrollIntoView()
        } else if (form.current) onRuleCreated()
    }

    return (
        <Form
            schema={batchRuleSchema}
            mRef={form}
            onSubmit={create}
            onError={(errors) => {
                console.error("Invalid rules", errors)
                toast.error("An error occurred, verify the fields.")
            }}
        >
            <LockableFieldset isLocked={isPending} className="space-y-5">
                <AutoDownloaderBatchRuleFields ref={entriesField} {...lists} />
                <div className="flex justify-end">
                    <Field.Submit role="create" disableOnSuccess={false}>
                        Create
                    </Field.Submit>
                </div>
            </LockableFieldset>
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
