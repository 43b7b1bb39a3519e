/*
 * Lists the smaller interface settings: the preload choice, one switch per entry of TWEAKS, and
 * the menu items to unpin. The switches and the menu items belong to the settings form, while the
 * preload choice keeps its own state and applies at once.
 */
import { Field } from "@/ui/form/field"
import { SettingsCard } from "../settings-card"
import { NavigationPreloadChoice } from "./navigation-preload-choice"
import { PicturedLabel } from "./pictured-label"
import { Thumbnail } from "./thumbnail"
import { TWEAK_SHAPES } from "./tweak-shapes"
import { TWEAKS } from "./tweaks"

/**
 * Adds the label again as textValue, so an option has the form that the combobox takes.
 */
const MENU_ITEM_OPTIONS = [
    { value: "schedule", label: "Schedule" },
    { value: "manga", label: "Manga" },
    { value: "discover", label: "Discover" },
    { value: "lists", label: "My lists" },
    { value: "auto-downloader", label: "Auto Downloader" },
    { value: "torrent-list", label: "Torrent list" },
    { value: "debrid", label: "Debrid" },
    { value: "scan-summaries", label: "Scan summaries" },
    { value: "search", label: "Search" },
].map((option) => ({ ...option, textValue: option.label }))

/**
 * A tweak's remaining properties go straight to its switch. The details are indented by 48 px, the
 * 36 px thumbnail plus the 12 px gap in PicturedLabel, so they line up with the label text.
 */
export function TweaksCard() {
    return (
        <SettingsCard title="Tweaks">
            <NavigationPreloadChoice />
            {TWEAKS.map(({ label, ...tweak }) => (
                <Field.Switch
                    key={tweak.name}
                    {...tweak}
                    side="right"
                    label={
                        <PicturedLabel picture={<Thumbnail of="switch" shapes={TWEAK_SHAPES[tweak.name]} />}>
                            {label}
                        </PicturedLabel>
                    }
                    fieldDetailsClass="pl-12"
                />
            ))}
            <Field.Combobox
                multiple
                name="unpinnedMenuItems"
                label="Unpinned menu items"
                emptyMessage="No items selected"
                options={MENU_ITEM_OPTIONS}
            />
        </SettingsCard>
    )
}
