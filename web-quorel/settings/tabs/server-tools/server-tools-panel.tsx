import { Bug, Database } from "lucide-react"
import { Separator } from "@/ui/layout/separator"
import { SettingsPageHeader } from "../../frame/settings-page-header"
import { FileCachePanel } from "./file-cache-panel"
import { LogsPanel } from "./logs-panel"
import { ProfilingPanel } from "./profiling-panel"

export function ServerToolsPanel() {
    return (
        <>
            <SettingsPageHeader title="Logs" description="View the logs" icon={Bug} />
            <LogsPanel />
            <ProfilingPanel />
            <Separator />
            <SettingsPageHeader title="Cache" description="Manage the cache" icon={Database} />
            <FileCachePanel />
        </>
    )
}
