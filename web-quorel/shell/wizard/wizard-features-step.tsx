import { BookOpen, Cast, Eye, Gamepad2, type LucideIcon, Radio, Tv } from "lucide-react"
import { Field } from "@/ui/form/field"
import { WizardStepHeading } from "./wizard-step-heading"

interface FeatureToggle {
    field: string
    title: string
    description: string
    icon: LucideIcon
}

const WIZARD_FEATURE_TOGGLES: FeatureToggle[] = [
    { field: "enableManga", title: "Manga", description: "Read and download manga chapters", icon: BookOpen },
    {
        field: "enableTorrentStreaming",
        title: "Torrent Streaming",
        description: "Stream torrents without waiting for download",
        icon: Radio,
    },
    {
        field: "enableAdultContent",
        title: "NSFW Content",
        description: "Show adult content in library and search",
        icon: Eye,
    },
    {
        field: "enableOnlinestream",
        title: "Online Streaming",
        description: "Watch anime from online sources",
        icon: Tv,
    },
    {
        field: "enableRichPresence",
        title: "Discord Rich Presence",
        description: "Show what you're watching on Discord",
        icon: Gamepad2,
    },
    {
        field: "enableTranscode",
        title: "Transcoding / Direct Play",
        description: "Stream downloaded files on other devices",
        icon: Cast,
    },
]

export function WizardFeaturesStep() {
    return (
        <>
            <WizardStepHeading title="Additional Features">
                Choose which additional features you'd like to enable. You can enable or disable these later in
                settings.
            </WizardStepHeading>
            <div className="grid gap-3 sm:grid-cols-2 lg:grid-cols-3">
                {WIZARD_FEATURE_TOGGLES.map((feature) => (
                    <WizardFeatureCard key={feature.field} {...feature} />
                ))}
            </div>
        </>
    )
}

function WizardFeatureCard({ field, title, description, icon: Icon }: FeatureToggle) {
    return (
        <Field.Checkbox
            name={field}
            fieldClass="h-full"
            containerClass="h-full w-full flex-row-reverse items-start justify-between gap-3 rounded-xl border bg-paper p-4 transition-colors hover:bg-subtle has-data-[state=checked]:border-white/25"
            labelClass="grow space-y-3"
            label={
                <>
                    <span className="flex size-9 items-center justify-center rounded-lg bg-subtle text-muted-highlight text-xl">
                        <Icon />
                    </span>
                    <span className="block space-y-1">
                        <span className="block font-semibold text-[0.9375rem]">{title}</span>
                        <span className="block text-muted text-sm">{description}</span>
                    </span>
                </>
            }
        />
    )
}
