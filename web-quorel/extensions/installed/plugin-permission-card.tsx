import { useCallback, useRef } from "react"
import { readPluginPermissionCode, useGrantPluginPermissions } from "@/core/api/extension-management"
import type { InvalidExtension } from "@/core/records/extension"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { Alert } from "@/ui/feedback/alert"
import { Badge } from "@/ui/feedback/badge"
import { Button } from "@/ui/feedback/button"
import { AnswerButton, ConsentModal } from "@/ui/overlays/consent-modal"
import { ExtensionCodeModal } from "../code/extension-code-modal"
import { getContentLanguage } from "../extension-details"
import { ExtensionCardFrame } from "./extension-card-frame"
import { ExtensionSettingsButton } from "./extension-settings-button"
import { ExtensionIdLine } from "./invalid-extension-card"
import { PluginPermissionList } from "./plugin-permission-list"
import { withExtensionId } from "./with-extension-id"

interface PluginPermissionCardProps {
    invalid: InvalidExtension
    isInstalled: boolean
    isUnsafe?: boolean
}

/** Card of a plugin that doesn't run until the user grants its permissions. */
export function PluginPermissionCard({ invalid, isInstalled, isUnsafe = false }: PluginPermissionCardProps) {
    const { extension } = invalid
    const { version, author } = extension ?? {}
    return (
        <ExtensionCardFrame
            extension={extension}
            title={extension?.name || "Unknown"}
            className="border-yellow-400/40 bg-linear-to-r from-yellow-500/10 to-40%"
            controls={
                <div className="flex flex-col items-end gap-1">
                    <PermissionDialog invalid={invalid} isUnsafe={isUnsafe} />
                    <ExtensionSettingsButton extension={extension} isInstalled={isInstalled} />
                </div>
            }
            badges={
                <>
                    {version && <Badge size="sm">{version}</Badge>}
                    {author && <Badge size="sm">{author}</Badge>}
                    {extension && <Badge size="sm">{getContentLanguage(extension)}</Badge>}
                </>
            }
        >
            <ExtensionIdLine id={extension?.id} />
        </ExtensionCardFrame>
    )
}

function PermissionDialog({ invalid, isUnsafe }: Pick<PluginPermissionCardProps, "invalid" | "isUnsafe">) {
    const { extension, pluginPermissionDescription, path } = invalid
    const { grant, isPending } = usePermissionGrant(extension?.id ?? "")
    return (
        <ConsentModal
            title="Permissions required"
            contentClass="max-w-2xl"
            trigger={
                <Button intent="warning" size="sm" className="motion-safe:animate-bounce">
                    Grant
                </Button>
            }
        >
            <div className="space-y-4 text-sm">
                <p>
                    The plugin <span className="font-bold">{extension?.name}</span> is requesting the following
                    permissions:
                </p>
                <PluginPermissionList description={pluginPermissionDescription ?? ""} />
                {isUnsafe && (
                    <Alert intent="warning">
                        This plugin relies on unsafe flags to function. Tovarin cannot guarantee that it is safe to use.
                    </Alert>
                )}
                <p className="wrap-anywhere text-muted text-xs">{path}</p>
                <div className="grid grid-cols-2 gap-2">
                    {extension && (
                        <ExtensionCodeModal
                            extension={extension}
                            isReadOnly
                            trigger={<Button intent="gray-subtle">View code</Button>}
                        />
                    )}
                    <AnswerButton intent="white" loading={isPending} onClick={() => withExtensionId(extension, grant)}>
                        Grant permissions
                    </AnswerButton>
                </div>
            </div>
        </ConsentModal>
    )
}

/**
 * Provides a function that grants the plugin's permissions. If the server requires a confirmation, it sends a code over
 * the socket, and the request is repeated with this code.
 */
function usePermissionGrant(extensionId: string) {
    const { mutate, isPending } = useGrantPluginPermissions()
    const isWaiting = useRef(false)

    const onCode = useCallback(
        (payload: string | null | undefined) => {
            const code = payload ? readPluginPermissionCode(payload, extensionId) : undefined
            if (code === undefined || !isWaiting.current) return
            isWaiting.current = false
            mutate({ id: extensionId, clientId: `CODE:${code}` })
        },
        [mutate, extensionId],
    )
    useWebsocketMessageListener({ type: "grant-plugin-permission-check", onMessage: onCode })

    function grant(id: string): void {
        isWaiting.current = true
        mutate({ id, clientId: "" })
    }
    return { grant, isPending }
}
