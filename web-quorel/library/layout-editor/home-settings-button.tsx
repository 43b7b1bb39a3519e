import { useSetAtom } from "jotai"
import { SlidersHorizontal } from "lucide-react"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { homeSettingsModalOpenAtom } from "../home/home-settings-modal-state"

export function HomeSettingsButton() {
    const openHomeSettings = useSetAtom(homeSettingsModalOpenAtom)
    return (
        <NamedIconButton
            data-library-toolbar-switch-view-button
            label="Home Settings"
            intent="gray-subtle"
            icon={<SlidersHorizontal />}
            className="on-picture"
            onClick={() => openHomeSettings(true)}
        />
    )
}
