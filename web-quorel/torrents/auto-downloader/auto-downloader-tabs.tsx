import { useState } from "react"
import { useGetAutoDownloaderItems } from "@/core/api/auto-downloader-items"
import { Badge } from "@/ui/feedback/badge"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { NO_EDITS } from "@/ui/form/edits"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { AutoDownloaderProfileList } from "./profiles/auto-downloader-profile-list"
import { AutoDownloaderQueue } from "./queue/auto-downloader-queue"
import { AutoDownloaderRules } from "./rules/auto-downloader-rules"
import { AutoDownloaderSettingsForm } from "./settings/auto-downloader-settings-form"

export function AutoDownloaderTabs() {
    const [tab, setTab] = useState("rules")
    const queue = useGetAutoDownloaderItems()
    // Not in the form, so that unsaved settings are kept while the user looks at another tab.
    const [settingsEdits, setSettingsEdits] = useState(NO_EDITS)
    return (
        <Tabs
            value={tab}
            onValueChange={setTab}
            className="space-y-6"
            listClass="flex-nowrap md:w-fit"
            triggerClass="flex-1 px-2 text-sm md:min-w-32 md:px-4 md:text-base"
            contentClass="motion-safe:animate-in fade-in duration-300"
        >
            <TabsList>
                <TabsTrigger value="rules">Rules</TabsTrigger>
                <TabsTrigger value="profiles">Profiles</TabsTrigger>
                <TabsTrigger value="queue">
                    Queue
                    {!!queue.data?.length && (
                        <Badge size="sm" intent="alert-solid">
                            {queue.data.length}
                        </Badge>
                    )}
                </TabsTrigger>
                <TabsTrigger value="settings">Settings</TabsTrigger>
            </TabsList>
            <TabsContent value="rules">
                <AutoDownloaderRules onOpenSettings={() => setTab("settings")} />
            </TabsContent>
            <TabsContent value="profiles">
                <AutoDownloaderProfileList />
            </TabsContent>
            <TabsContent value="queue">
                <RequestContent request={queue} placeholder={<LoadingSpinner />} title="The queue could not be loaded">
                    {(items) => <AutoDownloaderQueue items={items} />}
                </RequestContent>
            </TabsContent>
            <TabsContent value="settings">
                <AutoDownloaderSettingsForm edits={settingsEdits} setEdits={setSettingsEdits} />
            </TabsContent>
        </Tabs>
    )
}
