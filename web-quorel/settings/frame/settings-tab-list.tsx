/*
 * Renders the tabs of the settings page and marks those with unsaved edits. Selecting a tab is
 * left to the surrounding `Tabs`, while `onPress` runs on each click, even on the tab that is
 * already selected, so that the page can scroll to the panel again.
 */
import { TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { useEditedTabs } from "./settings-edits"
import { SETTINGS_TABS } from "./settings-tabs"
import { UnsavedMark } from "./unsaved-mark"

/** Shows each group of tabs in its own card. */
export function SettingsTabList({ onPress }: { onPress: () => void }) {
    // Includes tabs whose forms aren't on the page, because edits are kept outside the forms.
    const editedTabs = useEditedTabs()
    return (
        <TabsList variant="none" className="flex-col items-stretch gap-3">
            {SETTINGS_TABS.map((tabs) => (
                <div key={tabs[0]?.value} className="grid rounded-xl border bg-paper p-1 sm:max-lg:grid-cols-2">
                    {tabs.map(({ value, label, Icon }) => (
                        <TabsTrigger
                            key={value}
                            value={value}
                            variant="pill"
                            className="h-9 w-full justify-start gap-3 px-3 text-sm"
                            onClick={onPress}
                        >
                            <Icon aria-hidden="true" className="size-4 shrink-0" />
                            {label}
                            {editedTabs.has(value) && <UnsavedMark className="ml-auto" />}
                        </TabsTrigger>
                    ))}
                </div>
            ))}
        </TabsList>
    )
}
