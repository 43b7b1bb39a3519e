import { useAtom } from "jotai"
import { Palette } from "lucide-react"
import { useRef, useState } from "react"
import { useCustomCSS } from "@/core/state/custom-css"
import { useThemeSettings } from "@/core/state/theme-settings"
import { Form, type FormMethods } from "@/ui/form/form"
import { Tabs, TabsContent, TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { UnsavedChangesBar } from "../frame/unsaved-changes-bar"
import { FurtherDown } from "../further-down"
import { BannersCard } from "./banners-card"
import { CustomCssPanel } from "./custom-css-panel"
import { markAsSaved } from "./mark-as-saved"
import { reloadUiSettings } from "./reload-ui-settings"
import { SortingCard } from "./sorting-card"
import { submitUiSettingsForm } from "./submit-ui-settings-form"
import { ThemeCard } from "./theme-card"
import { TweaksCard } from "./tweaks-card"
import { buildUiSettingsForm, type UiSettingsFormValues, uiSettingsFormSchema } from "./ui-settings-form-schema"
import { uiSettingsPanelTabAtom } from "./ui-settings-state"
import { useThemeChanges } from "./use-theme-changes"

export function UiSettingsForm() {
    const theme = useThemeSettings()
    const { saveTheme, isSaving } = useThemeChanges()
    const { setCustomCSS } = useCustomCSS()
    const [tab, setTab] = useAtom(uiSettingsPanelTabAtom)
    const [hasLivePreview, setLivePreview] = useState(false)
    const form = useRef<FormMethods<typeof uiSettingsFormSchema>>(null)

    function submit(values: UiSettingsFormValues): Promise<void> {
        return submitUiSettingsForm(values, theme, {
            saveTheme,
            applyCustomCSS: setCustomCSS,
            markAsSaved: () => form.current && markAsSaved(form.current, values),
            reloadPage: reloadUiSettings,
        })
    }

    async function savePreset(colors: Pick<UiSettingsFormValues, "backgroundColor" | "accentColor">): Promise<void> {
        const changes = { ...colors, enableColorSettings: true }
        await saveTheme(changes)
        if (form.current) markAsSaved(form.current, changes)
    }

    return (
        <>
            <SettingsPageHeader title="User Interface" description="Customize the user interface" icon={Palette} />
            <Form
                schema={uiSettingsFormSchema}
                defaultValues={buildUiSettingsForm(theme)}
                mRef={form}
                stackClass="space-y-8"
                onSubmit={submit}
            >
                <UnsavedChangesBar />
                <Tabs value={tab} onValueChange={setTab} className="space-y-8">
                    <TabsList data-settings-ui-panel-tabs className="max-w-64 flex-nowrap">
                        <TabsTrigger value="main" className="flex-1 text-sm">
                            General
                        </TabsTrigger>
                        <TabsTrigger value="css" className="flex-1 text-sm">
                            CSS
                        </TabsTrigger>
                    </TabsList>
                    <TabsContent value="main" data-settings-ui-panel-general className="space-y-8">
                        <SortingCard />
                        <ThemeCard
                            hasLivePreview={hasLivePreview}
                            onLivePreviewChange={setLivePreview}
                            savePreset={savePreset}
                        />
                        <FurtherDown>
                            <BannersCard />
                            <TweaksCard />
                        </FurtherDown>
                    </TabsContent>
                    <TabsContent value="css" data-settings-ui-panel-css className="space-y-6">
                        <CustomCssPanel isSaving={isSaving} />
                    </TabsContent>
                </Tabs>
                <SettingsSaveButton isPending={isSaving} />
            </Form>
        </>
    )
}
