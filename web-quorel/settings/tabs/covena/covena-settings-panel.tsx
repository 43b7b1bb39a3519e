import { Users } from "lucide-react"
import { useServerStatus } from "@/core/state/server-status"
import { Badge } from "@/ui/feedback/badge"
import { Field } from "@/ui/form/field"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { CollapsibleFormSection, FormPartTitle } from "../../frame/collapsible-form-section"
import { SettingsPageHeader } from "../../frame/settings-page-header"
import { SettingsSaveButton } from "../../frame/settings-save-button"
import { SettingsCard } from "../../settings-card"
import { CovenaHostSettings } from "./covena-host-settings"
import { CovenaPeerSettings } from "./covena-peer-settings"

export function CovenaSettingsPanel() {
    const isHosting = useServerStatus()?.settings?.covena?.isHost === true
    const [mode, setMode] = useResettingState(isHosting, isHosting ? "host" : "peer")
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
                    <CollapsibleFormSection part="peer">
                        <CovenaPeerSettings isHosting={isHosting} />
                    </CollapsibleFormSection>
                </TabsContent>
                <TabsContent value="host">
                    <CollapsibleFormSection part="host">
                        <CovenaHostSettings />
                    </CollapsibleFormSection>
                </TabsContent>
            </Tabs>
            <SettingsSaveButton />
        </>
    )
}
