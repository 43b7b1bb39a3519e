/*
 * Lays out the settings page, with the list of tabs beside the selected tab's panel, or above it
 * in narrow windows. The selected tab is kept in a shared atom, which changes through the list or
 * the URL's `tab` parameter, and the panel is derived from it on each render. Panels that edit the
 * server's settings are wrapped in the main form, and the others are rendered alone. A spinner is
 * shown until the status contains settings.
 */
import { useAtom } from "jotai"
import { useEffect, useRef } from "react"
import { useIsMobile } from "@/core/browser/window-width"
import { usePathname, useRouter, useSearchParams } from "@/core/navigation/router"
import type { ServerStatus } from "@/core/records/server-status"
import { useServerStatus } from "@/core/state/server-status"
import { settingsSelectedTabAtom } from "@/core/state/settings-tab"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { Tabs, TabsContent } from "@/ui/navigation/tabs"
import { MainSettingsForm } from "./main-settings-form"
import { SettingsFooter } from "./settings-footer"
import { SettingsTabList } from "./settings-tab-list"
import { findSettingsTab, SETTINGS_TABS, type SettingsTab } from "./settings-tabs"

export function SettingsPage() {
    const status = useServerStatus()
    const [chosenTab, setTab] = useAtom(settingsSelectedTabAtom)
    const { isMobile } = useIsMobile()
    const panel = useRef<HTMLDivElement>(null)
    // In narrow windows, the panel is below the list of tabs, so scroll to it.
    const showPanel = () => {
        if (isMobile) panel.current?.scrollIntoView({ behavior: "smooth" })
    }
    function openTab(value: string) {
        setTab(value)
        // In wide windows, the list stays in view, so the page may be scrolled far down.
        if (!isMobile) window.scrollTo(0, 0)
    }
    // Has to stay above the early return, because React needs the same hooks on every render. This
    // also lets the URL select a tab while the settings are loading.
    useTabAddress(setTab, showPanel)

    // A value that no tab has, for example from the URL, shows the first tab. The atom keeps the
    // unknown value.
    const tab = findSettingsTab(chosenTab) ?? SETTINGS_TABS[0]?.[0]
    if (!status?.settings || !tab) return <LoadingSpinner />
    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper data-settings-page-container className="px-gutter pt-4 pb-20 lg:pb-16">
                <Tabs
                    data-settings-page-tabs
                    value={tab.value}
                    onValueChange={openTab}
                    orientation={isMobile ? "horizontal" : "vertical"}
                    className="grid grid-cols-1 gap-8 lg:grid-cols-[300px_minmax(0,1fr)]"
                >
                    <div className="space-y-4 self-start lg:sticky lg:top-[max(1rem,var(--title-bar-height))] lg:-m-1 lg:max-h-[calc(100dvh-2rem-max(1rem,var(--title-bar-height))-var(--lower-edge))] lg:overflow-y-auto lg:p-1 lg:[scrollbar-width:thin]">
                        <h1 className="font-bold text-2xl">Settings</h1>
                        <SettingsTabList onPress={showPanel} />
                        <SettingsFooter status={status} />
                    </div>
                    <TabsContent
                        ref={panel}
                        value={tab.value}
                        // In narrow windows, make the panel at least as high as the window, so that the page can scroll
                        // to the panel's top before its content has loaded.
                        className="max-w-4xl scroll-mt-[max(1rem,var(--title-bar-height))] space-y-8 max-lg:min-h-svh"
                    >
                        <TabPanel key={tab.value} tab={tab} status={status} />
                    </TabsContent>
                </Tabs>
            </PageWrapper>
        </>
    )
}

/**
 * The page passes the tab's value as the key, so each switch mounts a new panel and form instead
 * of carrying state over from the previous tab.
 */
function TabPanel({ tab: { value, Panel, form }, status }: { tab: SettingsTab; status: ServerStatus }) {
    if (form !== "main") return <Panel />
    return (
        <MainSettingsForm tab={value} status={status}>
            <Panel />
        </MainSettingsForm>
    )
}

const ADDRESS = "/settings"
const ADDRESS_DELAY = 500

/** Opens the tab that the URL's `tab` parameter names, and then removes the parameter. */
function useTabAddress(setTab: (tab: string) => void, onShown: () => void): void {
    const params = useSearchParams()
    const { replace } = useRouter()
    // `onShown` is a new function on each render. As a direct dependency of the effect, it would
    // restart the timer every time.
    const showTab = useLatestCallback(onShown)
    const tab = params.get("tab")
    const isLeaving = usePathname() !== ADDRESS

    useEffect(() => {
        if (!tab || isLeaving) return
        setTab(tab)
        const timer = setTimeout(() => {
            const others = new URLSearchParams(params)
            others.delete("tab")
            // `/settings?tab=discord&x=1` becomes `/settings?x=1`, and without other parameters
            // the question mark is dropped too.
            replace(others.size ? `${ADDRESS}?${others}` : ADDRESS, { scroll: false })
            showTab()
        }, ADDRESS_DELAY)
        // Also runs when the path changes. Otherwise, the pending `replace` would take a user who
        // has just left back to the settings.
        return () => clearTimeout(timer)
    }, [tab, isLeaving, params, setTab, replace, showTab])
}
