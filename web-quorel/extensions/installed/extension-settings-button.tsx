import { Settings } from "lucide-react"
import type { Extension } from "@/core/records/extension"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { InstalledExtensionSettings } from "./installed-extension-settings"

interface ExtensionSettingsButtonProps {
    extension: Extension | null | undefined
    isInstalled: boolean
}

/** Settings button for an extension that isn't running, so that it can still be updated or uninstalled. */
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
