import { Check, CloudDownload } from "lucide-react"
import { useInstallExternalExtension } from "@/core/api/extension-management"
import { toast } from "@/core/browser/toast"
import type { Extension, ExtensionType } from "@/core/records/extension"
import { Badge } from "@/ui/feedback/badge"
import { IconButton } from "@/ui/feedback/button"
import { getCodeLanguageName, getSingleContentLanguage } from "../extension-details"
import { ExtensionCardFrame, ExtensionDescription } from "../installed/extension-card-frame"

const EXTENSION_TYPE_LABELS: { [Type in ExtensionType]: string } = {
    plugin: "Plugin",
    "anime-torrent-provider": "Anime Torrent Provider",
    "manga-provider": "Manga Provider",
    "onlinestream-provider": "Online Streaming Provider",
    "custom-source": "Custom Source",
}

interface MarketplaceExtensionCardProps {
    extension: Extension
    isInstalled: boolean
    hidesInstall?: boolean
    showsType?: boolean
}

export function MarketplaceExtensionCard({
    extension,
    isInstalled,
    hidesInstall = false,
    showsType = false,
}: MarketplaceExtensionCardProps) {
    const { id, name, type, description, version, author } = extension
    const language = getSingleContentLanguage(extension)
    return (
        <ExtensionCardFrame
            extension={extension}
            title={name}
            controls={!hidesInstall && <InstallButton extension={extension} isInstalled={isInstalled} />}
            badges={
                <>
                    {version && <Badge size="sm">{version}</Badge>}
                    {author && <Badge size="sm">{author}</Badge>}
                    {language && (
                        <Badge size="sm" intent="blue">
                            {language}
                        </Badge>
                    )}
                    <Badge size="sm" intent="basic">
                        {getCodeLanguageName(extension)}
                    </Badge>
                </>
            }
        >
            <p className="truncate text-muted text-xs">
                {showsType && type && `${EXTENSION_TYPE_LABELS[type]} - `}
                {id}
            </p>
            <ExtensionDescription lines={2}>{description}</ExtensionDescription>
        </ExtensionCardFrame>
    )
}

function InstallButton({ extension, isInstalled }: { extension: Extension; isInstalled: boolean }) {
    const { mutate: install, isPending } = useInstallExternalExtension((reply) => toast.success(reply?.message ?? ""))
    if (isInstalled) {
        return <IconButton intent="success-subtle" size="sm" icon={<Check />} aria-label="Installed" disabled />
    }
    return (
        <IconButton
            intent="gray-subtle"
            size="sm"
            icon={<CloudDownload />}
            aria-label={`Install ${extension.name}`}
            loading={isPending}
            onClick={() => install({ manifestUri: extension.manifestURI ?? "" })}
        />
    )
}
