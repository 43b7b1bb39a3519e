import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { NewRuleForm } from "./new-rule-form"
import { StoredRuleForm } from "./stored-rule-form"
import { UserMediaLoader } from "./user-media-loader"

interface AutoDownloaderRuleFormProps {
    type: "create" | "edit"
    /** The rule to edit. Only used if `type` is "edit". */
    rule?: AutoDownloaderRule
    /** The anime of a new rule. If undefined, the user selects one. */
    mediaId?: number
    /**
     * Despite its name, called after the rule was created or updated, not after it was deleted. Not called if the form
     * has been closed.
     */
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
        <UserMediaLoader>
            {(mediaList) => {
                if (type === "edit") {
                    return <StoredRuleForm rule={rule} mediaList={mediaList} onSaved={onSaved} onDeleted={onDeleted} />
                }
                if (mediaList.length === 0) {
                    return <p className="py-6 text-center text-muted">No media found in your library</p>
                }
                return <NewRuleForm mediaId={mediaId} mediaList={mediaList} onSaved={onSaved} />
            }}
        </UserMediaLoader>
    )
}
