import type { ReactNode } from "react"
import { useGetAutoDownloaderProfiles } from "@/core/api/auto-downloader"
import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { Modal } from "@/ui/overlays/modal"
import { useSubjectDialog } from "@/ui/overlays/use-subject-dialog"
import { AutoDownloaderRuleForm } from "./auto-downloader-rule-form"
import { AutoDownloaderRuleItem } from "./auto-downloader-rule-item"
import { UserMediaLoader } from "./user-media-loader"

interface AutoDownloaderRuleListProps {
    rules: AutoDownloaderRule[]
    className?: string
    /** Shown if there are no rules. */
    children: ReactNode
}

/** A list of rules that opens a rule's editor on click. */
export function AutoDownloaderRuleList({ rules, className, children }: AutoDownloaderRuleListProps) {
    const { data: profiles } = useGetAutoDownloaderProfiles()
    const { data: extensions } = useListAnimeTorrentProviderExtensions()
    const editor = useSubjectDialog<AutoDownloaderRule>()
    return (
        <>
            {rules.length > 0 ? (
                <UserMediaLoader>
                    {(userMedia) => (
                        <div className={className}>
                            {rules.map((rule) => (
                                <AutoDownloaderRuleItem
                                    key={rule.dbId}
                                    rule={rule}
                                    userMedia={userMedia}
                                    profiles={profiles ?? []}
                                    extensions={extensions ?? []}
                                    onEdit={() => editor.open(rule)}
                                />
                            ))}
                        </div>
                    )}
                </UserMediaLoader>
            ) : (
                children
            )}
            <Modal open={editor.isOpen} onOpenChange={editor.close} title="Edit rule" contentClass="max-w-3xl">
                <AutoDownloaderRuleForm key={editor.key} type="edit" rule={editor.subject} onDeleted={editor.close} />
            </Modal>
        </>
    )
}
