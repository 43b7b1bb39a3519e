import { Cloud, Download, FolderOpen, type LucideIcon, MonitorPlay, Sparkles } from "lucide-react"
import type { ComponentType } from "react"
import type { ServerStatus } from "@/core/records/server-status"
import { WizardDebridStep } from "./wizard-debrid-step"
import { WizardFeaturesStep } from "./wizard-features-step"
import { WizardLibraryStep } from "./wizard-library-step"
import { WizardPlayerStep } from "./wizard-player-step"
import { WizardTorrentClientStep } from "./wizard-torrent-client-step"

interface WizardStep {
    id: string
    title: string
    icon: LucideIcon
    Content: ComponentType<{ status: ServerStatus }>
    /** Fields whose errors can block the launch. */
    checkedFields?: string[]
}

export const SETUP_WIZARD_STEPS: WizardStep[] = [
    {
        id: "library",
        title: "Local Anime Library",
        icon: FolderOpen,
        Content: WizardLibraryStep,
        checkedFields: ["libraryPath"],
    },
    {
        id: "player",
        title: "Media Player",
        icon: MonitorPlay,
        Content: WizardPlayerStep,
        checkedFields: ["vlcPort", "mpcPort"],
    },
    {
        id: "torrents",
        title: "Downloading",
        icon: Download,
        Content: WizardTorrentClientStep,
        checkedFields: ["qbittorrentPort"],
    },
    { id: "debrid", title: "Debrid Service", icon: Cloud, Content: WizardDebridStep },
    { id: "features", title: "Features", icon: Sparkles, Content: WizardFeaturesStep },
]

/** Returns the index of the first step with an invalid field. */
export function findInvalidStep(errors: object): number | undefined {
    const step = SETUP_WIZARD_STEPS.findIndex(({ checkedFields }) => checkedFields?.some((name) => name in errors))
    return step < 0 ? undefined : step
}
