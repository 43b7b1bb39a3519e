import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { AwaitedMediaList } from "./awaited-media-list"
import { NewRuleForm } from "./new-rule-form"
import { StoredRuleForm } from "./stored-rule-form"

interface AutoDownloaderRuleFormProps {
    type: "create" | "edit"
    /** The one to edit. */
    rule?: AutoDownloaderRule
    /** Without it, the user chooses the anime of a new rule. */
    mediaId?: number
    /** After a rule has been created or updated, while the form is still there. */
    onRuleCreatedOrDeleted?: () => void
    onDeleted?: () => void
}

export function AutoDownloaderRuleForm({
    type,
    rule = {},
    mediaId,
    onRuleCreatedOrDeleted: onSaved,
    onDeleted,
}: AutoDownloaderRuleFormProps) {
    return (
        <AwaitedMediaList>
            {(mediaList) => {
                if (type === "edit") {
                    return <StoredRuleForm rule={rule} mediaList={mediaList} onSaved={onSaved} onDeleted={onDeleted} />
                }
                if (mediaList.length === 0) {
                    return <p className="py-6 text-center text-muted">No media found in your library</p>
                }
                return <NewRuleForm mediaId={mediaId} mediaList={mediaList} onSaved={onSaved} />
            }}
        </AwaitedMediaList>
    )
}
