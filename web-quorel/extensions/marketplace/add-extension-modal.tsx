import { type FormEvent, type ReactElement, useState } from "react"
import {
    useFetchExternalExtensionData,
    useInstallExternalExtension,
    useInstallExternalExtensionRepository,
} from "@/core/api/extension-management"
import { toast } from "@/core/browser/toast"
import type { Extension } from "@/core/records/extension"
import { Button } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { Separator } from "@/ui/layout/separator"
import { Modal } from "@/ui/overlays/modal"
import { ExtensionDetailsBlock } from "../installed/extension-details-block"
import { MarketplaceExtensionCard } from "./marketplace-extension-card"

interface AddExtensionModalProps {
    trigger: ReactElement
    installed: Extension[]
}

/**
 * Lets the user install an extension from its manifest URL, or all extensions of a repository. If the user closes the
 * dialog, the entered URLs and the found extensions are kept.
 */
export function AddExtensionModal({ trigger, installed }: AddExtensionModalProps) {
    const [isOpen, setOpen] = useState(false)
    const [address, setAddress] = useState("")
    const find = useFetchExternalExtensionData()
    const found = find.data
    /**
     * Whether the text field contains a URL other than the one that was last searched for. If so, the dialog stays open
     * after an installation.
     */
    const isOtherTyped = !["", find.variables?.manifestUri].includes(address.trim())
    const installation = useInstallExternalExtension((reply, { manifestUri }) => {
        toast.success(reply?.message ?? "")
        if ((found?.manifestURI ?? "") !== manifestUri) return
        find.reset()
        if (isOtherTyped) return
        setOpen(false)
        setAddress("")
    })
    const repository = useRepositoryImport(() => {
        const isInUse = isOtherTyped || find.isPending || !!found
        if (!isInUse) setOpen(false)
    })

    function findManifest(event: FormEvent): void {
        event.preventDefault()
        const manifestUri = address.trim()
        if (manifestUri) find.mutate({ manifestUri })
        else toast.warning("Please provide a valid URL.")
    }

    return (
        <Modal
            open={isOpen}
            onOpenChange={setOpen}
            title="Add extensions"
            titleClass="text-center"
            trigger={trigger}
            contentClass="max-w-3xl"
        >
            <div className="space-y-5">
                <form className="space-y-3" onSubmit={findManifest}>
                    <header>
                        <h3 className="font-semibold text-lg">Install from URL</h3>
                        <p className="text-muted text-sm">Install an extension by entering the manifest URL.</p>
                    </header>
                    <TextInput
                        aria-label="Manifest URL"
                        placeholder="https://example.com/extension.json"
                        value={address}
                        onValueChange={setAddress}
                    />
                    <Button type="submit" intent="gray-subtle" loading={find.isPending}>
                        Find
                    </Button>
                </form>
                <Separator />
                {found ? (
                    <FoundExtension
                        extension={found}
                        isInstalled={installed.some(({ id }) => id === found.id)}
                        isInstalling={installation.isPending}
                        onInstall={() => installation.mutate({ manifestUri: found.manifestURI ?? "" })}
                    />
                ) : (
                    <RepositoryImport installed={installed} {...repository} />
                )}
            </div>
        </Modal>
    )
}

interface FoundExtensionProps {
    extension: Extension
    isInstalled: boolean
    isInstalling: boolean
    onInstall: () => void
}

function FoundExtension({ extension, isInstalled, isInstalling, onInstall }: FoundExtensionProps) {
    return (
        <>
            <ExtensionDetailsBlock extension={extension} />
            {isInstalled ? (
                <p className="text-center text-muted text-sm">This extension is already installed.</p>
            ) : (
                <Button intent="white" loading={isInstalling} onClick={onInstall}>
                    Install
                </Button>
            )}
        </>
    )
}

function useRepositoryImport(onInstalled: () => void) {
    const [address, setAddress] = useState("")
    const preview = useInstallExternalExtensionRepository()
    const installation = useInstallExternalExtensionRepository(() => {
        toast.success("Extensions installed successfully.")
        setAddress("")
        preview.reset()
        onInstalled()
    })
    return { address, setAddress, preview, installation }
}

type RepositoryImportProps = { installed: Extension[] } & ReturnType<typeof useRepositoryImport>

function RepositoryImport({ installed, address, setAddress, preview, installation }: RepositoryImportProps) {
    function showExtensions(event: FormEvent): void {
        event.preventDefault()
        const repositoryUri = address.trim()
        if (repositoryUri) preview.mutate({ repositoryUri, install: false })
        else toast.warning("Please provide a valid URL.")
    }

    /** Installs from the repository whose extensions are listed. The text field may contain another URL by now. */
    function installAll(): void {
        if (preview.variables) installation.mutate({ ...preview.variables, install: true })
    }

    const offered = (preview.data?.extensions ?? []).toSorted((a, b) =>
        (a.id ?? "").toLowerCase().localeCompare((b.id ?? "").toLowerCase()),
    )
    return (
        <section className="space-y-3">
            <p className="text-muted text-sm">
                You can also install many extensions at once by importing them from a repository.
            </p>
            <header>
                <h3 className="font-semibold text-lg">Import from repository</h3>
                <p className="text-muted text-sm">
                    Import and automatically install extensions by entering a repository URL.
                </p>
            </header>
            <form className="space-y-3" onSubmit={showExtensions}>
                <TextInput
                    aria-label="Repository URL"
                    placeholder={'https://example.com/extensions.json or { "urls": [...] }'}
                    value={address}
                    onValueChange={setAddress}
                />
                <Button
                    type="submit"
                    intent="gray-subtle"
                    loading={preview.isPending}
                    disabled={installation.isPending}
                >
                    Import all
                </Button>
            </form>
            {offered.length > 0 && (
                <>
                    <div className="grid gap-3 sm:grid-cols-2">
                        {offered.map((extension) => (
                            <MarketplaceExtensionCard
                                key={extension.id}
                                extension={extension}
                                isInstalled={installed.some(({ id }) => id === extension.id)}
                                hidesInstall
                                showsType
                            />
                        ))}
                    </div>
                    <Button intent="white" loading={installation.isPending} onClick={installAll}>
                        Install all
                    </Button>
                </>
            )}
        </section>
    )
}
