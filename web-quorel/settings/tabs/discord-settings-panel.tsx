import { Gamepad2 } from "lucide-react"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { cn } from "@/ui/foundation/class-names"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { SettingsCard } from "../settings-card"

export function DiscordSettingsPanel() {
    const isShown: boolean | undefined = useWatch({ name: "enableRichPresence" })
    return (
        <>
            <SettingsPageHeader
                title="Discord"
                description="Configure Discord rich presence settings"
                icon={Gamepad2}
            />
            <SettingsCard title="Rich Presence" description="Show what you are watching or reading in Discord.">
                <Field.Switch side="right" name="enableRichPresence" label="Enable" />
                <div inert={!isShown} className={cn("flex gap-6 transition-opacity", !isShown && "opacity-50")}>
                    <Field.Checkbox name="enableAnimeRichPresence" label="Anime" fieldClass="w-fit" />
                    <Field.Checkbox name="enableMangaRichPresence" label="Manga" fieldClass="w-fit" />
                </div>
                <Field.Switch
                    side="right"
                    name="richPresenceHideTovarinRepositoryButton"
                    label="Hide Tovarin Repository Button"
                />
                <Field.Switch
                    side="right"
                    name="richPresenceShowAniListProfileButton"
                    label="Show AniList Profile Button"
                    help="Show a button to open your profile page on AniList."
                />
            </SettingsCard>
            <SettingsSaveButton />
        </>
    )
}
