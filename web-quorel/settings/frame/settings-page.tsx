import { useAtom } from "jotai"
import { useEffect } from "react"
import { useIsMobile } from "@/core/browser/window-width"
import { useRouter, useSearchParams } from "@/core/navigation/router"
import type { ServerStatus } from "@/core/records/server-status"
import { useServerStatus } from "@/core/state/server-status"
import { settingsSelectedTabAtom } from "@/core/state/settings-tab"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { isFilled } from "@/ui/layout/place"
import { Tabs, TabsContent } from "@/ui/navigation/tabs"
import { MAIN_FORM_PANELS, OTHER_PANELS } from "../panels"
import { MainSettingsForm } from "./main-settings-form"
import { SettingsFooter } from "./settings-footer"
import { SettingsTabList } from "./settings-tab-list"
import { SETTINGS_TABS } from "./settings-tabs"

const PANELS = { ...MAIN_FORM_PANELS, ...OTHER_PANELS }

export function SettingsPage() {
    const status = useServerStatus()
    const [chosenTab, setTab] = useAtom(settingsSelectedTabAtom)
    const { isMobile } = useIsMobile()
    useTabAddress(setTab)

    if (!status?.settings) return <LoadingSpinner />
    const tab = isOffered(chosenTab)
        ? chosenTab
        : (SETTINGS_TABS.flat().find(({ value }) => isOffered(value))?.value ?? "")
    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper data-settings-page-container className="px-gutter pt-4 pb-16">
                <Tabs
                    data-settings-page-tabs
                    value={tab}
                    onValueChange={setTab}
                    orientation={isMobile ? "horizontal" : "vertical"}
                    className="grid grid-cols-1 gap-8 lg:grid-cols-[300px_minmax(0,1fr)]"
                >
                    <div className="space-y-4 self-start lg:sticky lg:top-[max(1rem,var(--title-bar-height))]">
                        <h1 className="font-bold text-2xl">Settings</h1>
                        <SettingsTabList isOffered={({ value }) => isOffered(value)} />
                        <SettingsFooter status={status} />
                    </div>
                    <TabsContent value={tab} className="max-w-4xl space-y-8">
                        <TabPanel tab={tab} status={status} />
                    </TabsContent>
                </Tabs>
            </PageWrapper>
        </>
    )
}

/** A tab without a button can be reached by its address. */
function isOffered(tab: string): boolean {
    const Panel = PANELS[tab]
    return !!Panel && isFilled(Panel)
}

function TabPanel({ tab, status }: { tab: string; status: ServerStatus }) {
    const MainFormPanel = MAIN_FORM_PANELS[tab]
    const OtherPanel = OTHER_PANELS[tab]
    if (OtherPanel) return <OtherPanel />
    if (!MainFormPanel) return null
    return (
        // Another tab drops what is unsaved.
        <MainSettingsForm key={tab} status={status}>
            <MainFormPanel />
        </MainSettingsForm>
    )
}

const ADDRESS_DELAY = 500

/** A link may name a tab. Once it is shown, the address no longer speaks of it. */
function useTabAddress(setTab: (tab: string) => void): void {
    const params = useSearchParams()
    const { replace } = useRouter()
    const tab = params.get("tab")

    useEffect(() => {
        if (!tab) return
        setTab(tab)
        const timer = setTimeout(() => {
            const others = new URLSearchParams(params)
            others.delete("tab")
            replace(others.size ? `/settings?${others}` : "/settings")
        }, ADDRESS_DELAY)
        return () => clearTimeout(timer)
    }, [tab, params, setTab, replace])
}
