import { Rss } from "lucide-react"
import { useRunAutoDownloader } from "@/core/api/auto-downloader"
import { Button } from "@/ui/feedback/button"
import { NewRuleMenu } from "./new-rule-menu"
import { RemoveEndedRulesMenu } from "./remove-ended-rules-menu"

export function RulesToolbar({ isEnabled }: { isEnabled: boolean }) {
    const { mutate: run, isPending } = useRunAutoDownloader()
    return (
        <div className="flex flex-wrap items-center gap-2">
            <NewRuleMenu />
            <Button
                className="ml-auto max-sm:px-3"
                intent="gray-subtle"
                leftIcon={<Rss />}
                loading={isPending}
                disabled={!isEnabled}
                onClick={() => run()}
            >
                Check RSS feed
            </Button>
            <RemoveEndedRulesMenu />
        </div>
    )
}
