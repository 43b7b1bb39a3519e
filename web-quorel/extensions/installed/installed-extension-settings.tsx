import { CloudDownload, Power, RefreshCw, Trash2 } from "lucide-react"
import type { ReactElement } from "react"
import {
    useFetchExternalExtensionData,
    useInstallExternalExtension,
    useSetExternalExtensionDisabled,
} from "@/core/api/extension-management"
import { toast } from "@/core/browser/toast"
import type { Extension, ExtensionUpdate } from "@/core/records/extension"
import { Button } from "@/ui/feedback/button"
import { LoadingOverlay } from "@/ui/feedback/loading-overlay"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { Modal } from "@/ui/overlays/modal"
import { ExtensionCodeModal } from "../code/extension-code-modal"
import { isBuiltIn } from "../extension-details"
import { ExtensionDetailsBlock } from "./extension-details-block"
import { ReloadExtensionButton } from "./reload-extension-button"
import { useUninstallExtension } from "./use-uninstall-extension"
import { withExtensionId } from "./with-extension-id"

interface ExtensionSettingsProps {
    extension: Extension
    isInstalled: boolean
    update?: ExtensionUpdate
    canReload?: boolean
    isDisabled?: boolean
}

export function InstalledExtensionSettings({
    trigger,
    ...settings
}: ExtensionSettingsProps & { trigger: ReactElement }) {
    return (
        <Modal trigger={trigger} contentClass="max-w-3xl pt-12">
            <ExtensionSettings {...settings} />
        </Modal>
    )
}

function ExtensionSettings({
    extension,
    isInstalled,
    update,
    canReload = false,
    isDisabled = false,
}: ExtensionSettingsProps) {
    const { manifestURI, version } = extension
    const { mutate: setDisabled, isPending: isSwitching } = useSetExternalExtensionDisabled()
    const { uninstall, isUninstalling } = useUninstallExtension(extension)
    const check = useFetchExternalExtensionData(extension.id)
    const removal = useConfirmationDialog({
        title: `Remove ${extension.name}`,
        description: "This action cannot be undone.",
        onConfirm: () => withExtensionId(extension, uninstall),
    })

    function checkForUpdates(): void {
        check.mutateAsync({ manifestUri: manifestURI ?? "" }).then(
            (newest) => {
                if (newest?.version !== version) toast.success("Update available")
                else toast.info("The extension is up to date")
            },
            () => {},
        )
    }

    const newest = check.data && check.data.version !== version ? check.data : undefined
    return (
        <div className="space-y-5">
            {(isSwitching || isUninstalling) && <LoadingOverlay />}
            <ExtensionDetailsBlock extension={extension} />
            {isInstalled && !isBuiltIn(extension) && (
                <div className="flex flex-wrap items-center gap-2">
                    {manifestURI && (
                        <Button
                            intent="gray-subtle"
                            size="sm"
                            leftIcon={<RefreshCw />}
                            loading={check.isPending}
                            onClick={checkForUpdates}
                        >
                            Check for updates
                        </Button>
                    )}
                    <Button
                        intent="gray-subtle"
                        size="sm"
                        leftIcon={<Power />}
                        loading={isSwitching}
                        onClick={() => withExtensionId(extension, (id) => setDisabled({ id, disabled: !isDisabled }))}
                    >
                        {isDisabled ? "Enable" : "Disable"}
                    </Button>
                    <Button intent="alert-subtle" size="sm" leftIcon={<Trash2 />} onClick={removal.open}>
                        Uninstall
                    </Button>
                    {canReload && (
                        <div className="ml-auto">
                            <ReloadExtensionButton extension={extension} />
                        </div>
                    )}
                </div>
            )}
            {(newest || update) && (
                <ExtensionUpdateBlock
                    extension={extension}
                    version={newest?.version ?? update?.version}
                    code={(newest && newest.version !== update?.version ? newest : update)?.payload ?? ""}
                    manifestUri={newest?.manifestURI ?? update?.manifestURI ?? ""}
                    onInstalled={check.reset}
                />
            )}
            <ConfirmationDialog {...removal} />
        </div>
    )
}

interface ExtensionUpdateBlockProps {
    extension: Extension
    version: string | null | undefined
    code: string
    manifestUri: string
    onInstalled: () => void
}

function ExtensionUpdateBlock({ extension, version, code, manifestUri, onInstalled }: ExtensionUpdateBlockProps) {
    const { mutate: install, isPending } = useInstallExternalExtension((reply) => {
        toast.success(reply?.message ?? "")
        onInstalled()
    })
    return (
        <div className="flex flex-wrap items-center gap-2 rounded-xl border border-green-400/30 bg-green-500/8 p-4 text-sm">
            <p className="flex-1">
                Update available: <span className="font-bold">{version}</span>
            </p>
            <ExtensionCodeModal
                extension={extension}
                isReadOnly
                updatedCode={code}
                trigger={
                    <Button intent="gray-subtle" size="sm">
                        View updated code
                    </Button>
                }
            />
            <Button
                intent="white"
                size="sm"
                leftIcon={<CloudDownload />}
                loading={isPending}
                onClick={() => install({ manifestUri })}
            >
                Install update
            </Button>
        </div>
    )
}
