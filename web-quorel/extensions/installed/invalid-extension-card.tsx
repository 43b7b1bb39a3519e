import { Info } from "lucide-react"
import type { Extension, InvalidExtension } from "@/core/records/extension"
import { Badge } from "@/ui/feedback/badge"
import { Modal } from "@/ui/overlays/modal"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { ExtensionCardFrame } from "./extension-card-frame"
import { ExtensionCodeButton } from "./extension-code-button"
import { ExtensionSettingsButton } from "./extension-settings-button"
import { ReloadExtensionButton } from "./reload-extension-button"

const ERROR_LABELS = new Map<string | null | undefined, string>([
    ["invalid_manifest", "Manifest error"],
    ["invalid_semver_constraint", "Incompatible with this version of Tovarin"],
    ["invalid_payload", "Invalid or incompatible code"],
])

interface InvalidExtensionCardProps {
    invalid: InvalidExtension
    isInstalled: boolean
    onEditCode: (extension: Extension) => void
}

/** Card of an extension that the server couldn't load. */
export function InvalidExtensionCard({ invalid, isInstalled, onEditCode }: InvalidExtensionCardProps) {
    const { code, extension } = invalid
    const { version, author, lang } = extension ?? {}
    return (
        <ExtensionCardFrame
            extension={extension}
            title={extension?.name || "Unknown"}
            className="border-red-400/40 bg-linear-to-r from-red-500/10 to-40%"
            controls={
                <div className="grid grid-flow-col grid-rows-2 content-start gap-1">
                    <ErrorDetails invalid={invalid} />
                    <ReloadExtensionButton extension={extension} />
                    {extension && <ExtensionCodeButton onClick={() => onEditCode(extension)} />}
                    <ExtensionSettingsButton extension={extension} isInstalled={isInstalled} />
                </div>
            }
            badges={
                <>
                    {version && <Badge size="sm">{version}</Badge>}
                    <Badge size="sm">{author || "-"}</Badge>
                    {lang && <Badge size="sm">{lang.toUpperCase()}</Badge>}
                </>
            }
        >
            <ExtensionIdLine id={extension?.id} />
            <p className="text-red-300 text-sm">{ERROR_LABELS.get(code)}</p>
        </ExtensionCardFrame>
    )
}

export function ExtensionIdLine({ id }: { id?: string | null }) {
    return <p className="truncate text-muted text-xs italic">{id || "Invalid ID"}</p>
}

function ErrorDetails({ invalid: { code, reason, path } }: { invalid: InvalidExtension }) {
    return (
        <Modal
            title="Error details"
            trigger={<NamedIconButton label="Error details" intent="alert-basic" size="sm" icon={<Info />} />}
        >
            <div className="wrap-anywhere select-text space-y-3 text-sm">
                <p>
                    Tovarin failed to load this extension. If you aren't sure what this means, please contact the
                    author.
                </p>
                <p>
                    Code: <span className="font-bold">{code}</span>
                </p>
                <code className="block rounded-lg bg-subtle p-3">{reason}</code>
                <p className="text-muted text-xs">{path}</p>
            </div>
        </Modal>
    )
}
