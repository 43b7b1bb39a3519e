import { Plus } from "lucide-react"
import { useState } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { AutoDownloaderRuleForm, AutoDownloaderRuleList } from "@/entry/places"
import { Button } from "@/ui/feedback/button"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"
import { Modal } from "@/ui/overlays/modal"

interface AnimeEntryAutoDownloaderRulesProps {
    entry: AnimeEntry
    rules: AutoDownloaderRule[]
}

export function AnimeEntryAutoDownloaderRules({ entry, rules }: AnimeEntryAutoDownloaderRulesProps) {
    return (
        <div ref={keepFocusInList} className="space-y-4">
            <div className="flex justify-end">
                <NewRuleButton mediaId={entry.mediaId ?? 0} />
            </div>
            <AutoDownloaderRuleList rules={rules} className="divide-y overflow-hidden rounded-xl border">
                <LuffyError title="">No rules found for this anime.</LuffyError>
            </AutoDownloaderRuleList>
        </div>
    )
}

function NewRuleButton({ mediaId }: { mediaId: number }) {
    const [isOpen, setOpen] = useState(false)
    return (
        <Modal
            open={isOpen}
            onOpenChange={setOpen}
            title="Create a new rule"
            contentClass="max-w-3xl"
            trigger={
                <Button intent="success-subtle" rounded leftIcon={<Plus />}>
                    New Rule
                </Button>
            }
        >
            <AutoDownloaderRuleForm type="create" mediaId={mediaId} onRuleCreatedOrDeleted={() => setOpen(false)} />
        </Modal>
    )
}
