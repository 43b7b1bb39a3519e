import { Rss } from "lucide-react"
import { useGetAutoDownloaderRulesByAnime } from "@/core/api/auto-downloader"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import { AutoDownloaderRuleForm, AutoDownloaderRuleList } from "@/entry/places"
import type { IconButtonProps } from "@/ui/feedback/button"
import { RequestContent } from "@/ui/feedback/request-content"
import { hasLoader } from "@/ui/layout/place"
import { Modal } from "@/ui/overlays/modal"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { AnimeEntryAutoDownloaderRules } from "./anime-entry-auto-downloader-rules"

type AnimeEntryAutoDownloaderButtonProps = IconButtonProps & { entry: AnimeEntry }

/** A button that opens the auto-downloader rules for this anime. */
export function AnimeEntryAutoDownloaderButton({ entry, ...rest }: AnimeEntryAutoDownloaderButtonProps) {
    const { enabled = false } = useServerStatus()?.settings?.autoDownloader ?? {}
    const isEnabled = !!enabled && hasLoader(AutoDownloaderRuleForm) && hasLoader(AutoDownloaderRuleList)
    const request = useGetAutoDownloaderRulesByAnime(entry.mediaId, { enabled: isEnabled })
    if (!isEnabled || !entry.listData) return null
    // Reserve the button's space, so that the buttons next to it don't move.
    if (request.isLoading) return <div className="size-9" />
    return (
        <Modal
            title="Auto Downloader"
            contentClass="max-w-3xl"
            trigger={
                <NamedIconButton
                    label="Auto Downloader"
                    intent={request.data?.length ? "primary-subtle" : "gray-subtle"}
                    icon={<Rss />}
                    {...rest}
                />
            }
        >
            <RequestContent request={request} title="The rules could not be loaded">
                {(rules) => <AnimeEntryAutoDownloaderRules entry={entry} rules={rules} />}
            </RequestContent>
        </Modal>
    )
}
