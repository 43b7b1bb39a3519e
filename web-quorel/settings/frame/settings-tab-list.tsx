import { TabsList, TabsTrigger } from "@/ui/navigation/tabs"
import { SETTINGS_TABS, type SettingsTab } from "./settings-tabs"

/** One list, drawn as a card for each group. */
export function SettingsTabList({ isOffered }: { isOffered: (tab: SettingsTab) => boolean }) {
    return (
        <TabsList variant="none" className="flex-col items-stretch gap-3">
            {SETTINGS_TABS.map((group) => group.filter(isOffered))
                .filter((tabs) => tabs.length > 0)
                .map((tabs) => (
                    <div
                        key={tabs[0]?.value}
                        className="flex flex-wrap rounded-xl border bg-paper p-1 lg:flex-col lg:flex-nowrap"
                    >
                        {tabs.map(({ value, label, Icon }) => (
                            <TabsTrigger
                                key={value}
                                value={value}
                                variant="pill"
                                className="h-9 justify-start gap-3 px-3 text-sm md:flex-none lg:w-full"
                            >
                                <Icon aria-hidden="true" className="size-4 shrink-0" />
                                {label}
                            </TabsTrigger>
                        ))}
                    </div>
                ))}
        </TabsList>
    )
}
