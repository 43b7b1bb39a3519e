import { Users } from "lucide-react"
import { useServerStatus } from "@/core/state/server-status"
import { Badge } from "@/ui/feedback/badge"
import { Field } from "@/ui/form/field"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { FormPart, FormPartTitle } from "../../frame/form-part"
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
                    <TabsTrigger value="peer">
                        <FormPartTitle part="peer">Connect as a Peer</FormPartTitle>
                    </TabsTrigger>
                    <TabsTrigger value="host">
                        <FormPartTitle part="host">Hosting</FormPartTitle>
                        {isHosting && <Badge intent="info">Currently hosting</Badge>}
                    </TabsTrigger>
                </TabsList>
                <TabsContent value="peer">
                    <FormPart part="peer">
                        <CovenaPeerSettings isHosting={isHosting} />
                    </FormPart>
                </TabsContent>
                <TabsContent value="host">
                    <FormPart part="host">
                        <CovenaHostSettings />
                    </FormPart>
                </TabsContent>
            </Tabs>
            <SettingsSaveButton />
        </>
    )
}
