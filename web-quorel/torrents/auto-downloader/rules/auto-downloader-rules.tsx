import { useGetAnimeCollection } from "@/core/api/anilist"
import { useGetAutoDownloaderRules } from "@/core/api/auto-downloader"
import { useListAnimeTorrentProviderExtensions } from "@/core/api/extensions"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { useAnilistAnimeMediaList } from "@/core/state/anilist-anime-collection"
import { useServerStatus } from "@/core/state/server-status"
import { Alert } from "@/ui/feedback/alert"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { Card } from "@/ui/layout/card"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"
import { AutoDownloaderRuleList } from "../rule-form/auto-downloader-rule-list"
import { compareAutoDownloaderRules } from "./rule-order"
import { RulesToolbar } from "./rules-toolbar"

export function AutoDownloaderRules({ onOpenSettings }: { onOpenSettings: () => void }) {
    const isEnabled = !!useServerStatus()?.settings?.autoDownloader?.enabled
    const request = useGetAutoDownloaderRules()
    const { isLoading: areExtensionsLoading } = useListAnimeTorrentProviderExtensions()

    if (request.isLoading || areExtensionsLoading) return <LoadingSpinner />
    return (
        <div className="space-y-4">
            {!isEnabled && (
                <Alert intent="warning-basic">
                    The auto downloader is currently disabled.{" "}
                    <button
                        type="button"
                        className="cursor-pointer rounded-xs font-semibold text-white underline-offset-4 focus-ring hover:underline"
                        onClick={onOpenSettings}
                    >
                        Enable it here.
                    </button>
                </Alert>
            )}
            <Card ref={keepFocusInList} className="divide-y overflow-hidden">
                <header className="space-y-4 p-4">
                    <p className="text-muted text-sm">
                        Rules allow you to programmatically download new episodes based on the parameters you set.
                    </p>
                    <RulesToolbar isEnabled={isEnabled} />
                </header>
                <RequestContent request={request} title="The rules could not be loaded" className="my-10">
                    {(rules) => <OrderedRules rules={rules} />}
                </RequestContent>
            </Card>
        </div>
    )
}

function OrderedRules({ rules }: { rules: AutoDownloaderRule[] }) {
    const mediaList = useAnilistAnimeMediaList()
    // Refetch the lists, because a rule may be for an anime that was added on another device.
    useGetAnimeCollection()
    return (
        <AutoDownloaderRuleList
            rules={rules.toSorted(compareAutoDownloaderRules(mediaList ?? []))}
            className="divide-y"
        >
            <p className="px-4 py-10 text-center text-muted text-sm">No rules</p>
        </AutoDownloaderRuleList>
    )
}
