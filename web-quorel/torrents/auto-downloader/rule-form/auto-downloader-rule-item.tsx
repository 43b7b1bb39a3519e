import { Settings2 } from "lucide-react"
import type { MouseEvent } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AutoDownloaderProfile, AutoDownloaderRule } from "@/core/records/auto-downloader"
import type { Extension } from "@/core/records/extension"
import { useMediaPreviewModal } from "@/entry/preview/media-preview-modal-state"
import { IconButton } from "@/ui/feedback/button"
import { languageOf } from "@/ui/media/media-text"
import { RuleMediaCover } from "./rule-media-cover"
import { RuleSummary } from "./rule-summary"

interface AutoDownloaderRuleItemProps {
    rule: AutoDownloaderRule
    /** The anime in the user's lists. */
    userMedia: AnimeMedia[]
    profiles: AutoDownloaderProfile[]
    extensions: Extension[]
    onEdit: () => void
}

/** A row in a list of rules. A click opens the editor, except on the anime's cover. */
export function AutoDownloaderRuleItem({ rule, userMedia, profiles, extensions, onEdit }: AutoDownloaderRuleItemProps) {
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const media = userMedia.find(({ id }) => id === rule.mediaId)

    function showPreview(event: MouseEvent) {
        event.stopPropagation()
        if (media?.id) setPreviewModalMediaId(media.id, "anime")
    }

    return (
        // biome-ignore lint/a11y/noStaticElementInteractions: keyboard users have the button inside
        // biome-ignore lint/a11y/useKeyWithClickEvents: keyboard users have the button inside
        <div
            onClick={onEdit}
            className="flex cursor-pointer items-center gap-3 px-4 py-3 transition-colors hover:bg-subtle"
        >
            {media && (
                <button
                    type="button"
                    aria-label={`Preview ${media.title?.userPreferred ?? "the anime"}`}
                    onClick={showPreview}
                    className="shrink-0 cursor-pointer rounded-full focus-ring"
                >
                    <RuleMediaCover media={media} className="size-11" />
                </button>
            )}
            <div className="min-w-0 grow space-y-1">
                <p className="wrap-anywhere text-sm">
                    <span className="text-muted">Rule for </span>
                    <span lang={languageOf(rule.comparisonTitle)} className="font-semibold">
                        "{rule.comparisonTitle}"
                    </span>
                </p>
                <RuleSummary rule={rule} media={media} profiles={profiles} extensions={extensions} />
            </div>
            <IconButton
                icon={<Settings2 />}
                aria-label={`Edit the rule for ${rule.comparisonTitle}`}
                intent="gray-basic"
                size="sm"
                rounded
            />
        </div>
    )
}
