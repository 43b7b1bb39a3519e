import { Users } from "lucide-react"
import { useServerStatus } from "@/core/state/server-status"
import { Badge } from "@/ui/feedback/badge"
import { Field } from "@/ui/form/field"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { SettingsPageHeader } from "../../frame/settings-page-header"
import { SettingsSaveButton } from "../../frame/settings-save-button"
import { SettingsCard } from "../../settings-card"
import { CovenaHostSettings } from "./covena-host-settings"
import { CovenaPeerSettings } from "./covena-peer-settings"

export function CovenaSettingsPanel() {
    const isHosting = useServerStatus()?.settings?.covena?.isHost === true
    const [mode, setMode] = useStatePer(isHosting, isHosting ? "host" : "peer")
    return (
        <>
            <SettingsPageHeader title="Covena" description="Communicate with other Tovarin instances" icon={Users} />
            <SettingsCard>
                <Field.Switch side="right" name="covenaEnabled" label="Enable Covena" />
                <Field.Text
                    name="covenaUsername"
                    label="Username"
                    placeholder="Username"
                    help="The username to identify this server to other instances. If empty a random ID will be assigned."
                />
            </SettingsCard>
            <Tabs value={mode} onValueChange={setMode} triggerClass="grow" contentClass="space-y-8 pt-6">
                <TabsList>
                    <TabsTrigger value="peer">Connect as a Peer</TabsTrigger>
                    <TabsTrigger value="host">
                        Hosting
                        {isHosting && <Badge intent="info">Currently hosting</Badge>}
                    </TabsTrigger>
                </TabsList>
                <TabsContent value="peer">
                    <CovenaPeerSettings isHosting={isHosting} />
                </TabsContent>
                <TabsContent value="host">
                    <CovenaHostSettings />
                </TabsContent>
            </Tabs>
            <SettingsSaveButton />
        </>
    )
}
