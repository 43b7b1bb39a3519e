import { useState } from "react"
import { useGetAutoDownloaderItems } from "@/core/api/auto-downloader"
import { Badge } from "@/ui/feedback/badge"
import { isFilled } from "@/ui/layout/place"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { AutoDownloaderProfileList, AutoDownloaderQueue, AutoDownloaderSettingsForm } from "./places"
import { AutoDownloaderRules } from "./rules/auto-downloader-rules"

export function AutoDownloaderTabs() {
    const [tab, setTab] = useState("rules")
    const { data: items, isLoading } = useGetAutoDownloaderItems()
    return (
        <Tabs
            value={tab}
            onValueChange={setTab}
            className="space-y-6"
            listClass="md:w-fit"
            triggerClass="md:min-w-32"
            contentClass="motion-safe:animate-in fade-in duration-300"
        >
            <TabsList>
                <TabsTrigger value="rules">Rules</TabsTrigger>
                {isFilled(AutoDownloaderProfileList) && <TabsTrigger value="profiles">Profiles</TabsTrigger>}
                {isFilled(AutoDownloaderQueue) && (
                    <TabsTrigger value="queue">
                        Queue
                        {!!items?.length && (
                            <Badge size="sm" intent="alert-solid">
                                {items.length}
                            </Badge>
                        )}
                    </TabsTrigger>
                )}
                {isFilled(AutoDownloaderSettingsForm) && <TabsTrigger value="settings">Settings</TabsTrigger>}
            </TabsList>
            <TabsContent value="rules">
                <AutoDownloaderRules onOpenSettings={() => setTab("settings")} />
            </TabsContent>
            <TabsContent value="profiles">
                <AutoDownloaderProfileList />
            </TabsContent>
            <TabsContent value="queue">
                <AutoDownloaderQueue items={items === null ? [] : items} isLoading={isLoading} />
            </TabsContent>
            <TabsContent value="settings">
                <AutoDownloaderSettingsForm />
            </TabsContent>
        </Tabs>
    )
}
