import { useAtom } from "jotai"
import { Palette } from "lucide-react"
import { useState } from "react"
import { useSaveThemeWithSettings } from "@/core/api/theme"
import { useCustomCSS } from "@/core/state/custom-css"
import { useServerStatus } from "@/core/state/server-status"
import { readThemeSettings } from "@/core/state/theme-settings"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { DeferredContent } from "../deferred-content"
import { CollapsibleFormSection, FormPartTitle } from "../frame/collapsible-form-section"
import { SettingsForm } from "../frame/settings-form"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { BannersCard } from "./banners-card"
import { CustomCssPanel } from "./custom-css-panel"
import { LiveColorPreview } from "./live-color-preview"
import { SortingCard } from "./sorting-card"
import { submitUiSettingsForm } from "./submit-ui-settings-form"
import { ThemeCard } from "./theme-card"
import { TweaksCard } from "./tweaks-card"
import { uiSettingsFormSchema } from "./ui-settings-form-schema"
import { uiSettingsPanelTabAtom } from "./ui-settings-state"

export function UiSettingsForm() {
    const status = useServerStatus()
    const { mutateAsync: saveTheme } = useSaveThemeWithSettings()
    const { setCustomCSS } = useCustomCSS()
    const [tab, setTab] = useAtom(uiSettingsPanelTabAtom)
    const [hasLivePreview, setLivePreview] = useState(false)

    return (
        <>
            <SettingsPageHeader title="User Interface" description="Customize the user interface" icon={Palette} />
            <SettingsForm
                name="ui"
                schema={uiSettingsFormSchema}
                stored={readThemeSettings(status?.themeSettings)}
                save={(change, values) =>
                    submitUiSettingsForm(change, values, { saveTheme, applyCustomCSS: setCustomCSS })
                }
                savedText="UI settings saved"
            >
                {hasLivePreview && <LiveColorPreview />}
                <Tabs value={tab} onValueChange={setTab} className="space-y-8">
                    <TabsList data-settings-ui-panel-tabs className="max-w-64 flex-nowrap">
                        <TabsTrigger value="main" className="flex-1 text-sm">
                            <FormPartTitle part="main">General</FormPartTitle>
                        </TabsTrigger>
                        <TabsTrigger value="css" className="flex-1 text-sm">
                            <FormPartTitle part="css">CSS</FormPartTitle>
                        </TabsTrigger>
                    </TabsList>
                    <TabsContent value="main" data-settings-ui-panel-general className="space-y-8">
                        <CollapsibleFormSection part="main">
                            <SortingCard />
                            <ThemeCard hasLivePreview={hasLivePreview} onLivePreviewChange={setLivePreview} />
                            <DeferredContent>
                                <BannersCard />
                                <TweaksCard />
                            </DeferredContent>
                        </CollapsibleFormSection>
                    </TabsContent>
                    <TabsContent value="css" data-settings-ui-panel-css className="space-y-6">
                        <CollapsibleFormSection part="css">
                            <CustomCssPanel />
                        </CollapsibleFormSection>
                    </TabsContent>
                </Tabs>
                <SettingsSaveButton />
            </SettingsForm>
        </>
    )
}
