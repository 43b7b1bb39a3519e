import { Settings } from "lucide-react"
import type { Extension } from "@/core/records/extension"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { InstalledExtensionSettings } from "./installed-extension-settings"

interface ExtensionSettingsButtonProps {
    extension: Extension | null | undefined
    isInstalled: boolean
}

/** For an extension that doesn't run: it can still be updated or removed, if it says where it comes from. */
export function ExtensionSettingsButton({ extension, isInstalled }: ExtensionSettingsButtonProps) {
    if (!extension?.id || !extension.manifestURI) return null
    return (
        <InstalledExtensionSettings
            extension={extension}
            isInstalled={isInstalled}
            trigger={<NamedIconButton label="Settings" intent="gray-basic" size="sm" icon={<Settings />} />}
        />
    )
}
