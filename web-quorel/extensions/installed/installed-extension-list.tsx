/*
 * Shows all installed extensions in sections, with a search field and the actions that concern the
 * whole list. A single query supplies the data; its result is passed down to the update button,
 * the dialog for adding extensions and the sections, which derive what they show on each render.
 * The search text and the code editor's state are kept in the outermost component, so they survive
 * when a reload moves an extension to another section. Cards report back through one callback,
 * which opens the shared editor.
 */
import { useSetAtom } from "jotai"
import { CloudDownload, Code, EllipsisVertical, Plus, RefreshCw, Search, Store } from "lucide-react"
import { useState } from "react"
import { useInstallExternalExtension } from "@/core/api/extension-management"
import { useGetAllExtensions } from "@/core/api/extensions"
import { toComparable } from "@/core/browser/comparable-text"
import { toast } from "@/core/browser/toast"
import { useRouter } from "@/core/navigation/router"
import type { AllExtensions, Extension, ExtensionUpdate } from "@/core/records/extension"
import { Button, IconButton } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { TextInput } from "@/ui/fields/text-input"
import { PageHeader } from "@/ui/layout/page-header"
import { AppLink } from "@/ui/navigation/app-link"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"
import { useSubjectDialog } from "@/ui/overlays/use-subject-dialog"
import { ExtensionCodeModal } from "../code/extension-code-modal"
import { sortExtensions } from "../extension-details"
import { AddExtensionModal } from "../marketplace/add-extension-modal"
import { ExtensionSection, NoExtensions } from "../page/extension-section"
import { EXTENSION_SECTIONS } from "../page/extension-sections"
import { extensionsPageTabAtom } from "../page/extensions-page-tab"
import { InstalledExtensionCard } from "./installed-extension-card"
import { InvalidExtensionCard } from "./invalid-extension-card"
import { PluginPermissionCard } from "./plugin-permission-card"

export function InstalledExtensionList() {
    // Part of the query's input: turning it on makes the request ask for updates as well, with the
    // body {"withUpdates":true}. It starts off, so opening the page doesn't ask for them.
    const [withUpdates, setWithUpdates] = useState(false)
    const [search, setSearch] = useState("")
    const { data: all, isLoading, isFetching, refetch } = useGetAllExtensions(withUpdates)
    // One editor serves all cards. A card's code button calls open with its extension, which
    // becomes the subject of the modal at the end of the list.
    const codeEditor = useSubjectDialog<Extension>()

    // These early returns must stay below the hooks, since React needs the same hooks to run on
    // each render.
    if (isLoading) return <LoadingSpinner />
    if (!all) {
        return (
            <LuffyError reset={refetch} isResetting={isFetching}>
                Could not get extensions.
            </LuffyError>
        )
    }
    // The dialog for adding extensions gets enabled and disabled ones together. Without the
    // disabled ones, it wouldn't recognize an extension as installed after the user has switched
    // it off.
    return (
        <div ref={keepFocusInList} className="space-y-stack">
            <PageHeader title="Extensions" description="Manage your plugins and content providers.">
                <UpdateAllButton all={all} />
                <Button
                    intent="gray-subtle"
                    leftIcon={<RefreshCw />}
                    iconClass="max-sm:hidden"
                    onClick={() => setWithUpdates(true)}
                >
                    Check for updates
                </Button>
                <AddExtensionModal
                    installed={[...(all.extensions ?? []), ...(all.disabledExtensions ?? [])]}
                    trigger={
                        <Button intent="white" leftIcon={<Plus />} iconClass="max-sm:hidden">
                            Add extensions
                        </Button>
                    }
                />
                <MoreMenu />
            </PageHeader>
            <TextInput
                aria-label="Search installed extensions..."
                placeholder="Search installed extensions..."
                leftIcon={<Search />}
                value={search}
                onValueChange={setSearch}
                fieldClass="max-w-md"
            />
            <Sections all={all} search={search} onEditCode={codeEditor.open} />
            {/* Not in the extension's card, which is replaced if the extension becomes valid or invalid. */}
            {codeEditor.subject && (
                <ExtensionCodeModal
                    key={codeEditor.key}
                    extension={codeEditor.subject}
                    open={codeEditor.isOpen}
                    onOpenChange={codeEditor.close}
                />
            )}
        </div>
    )
}

/**
 * An entry for the id is enough, even an empty object: with { bell: {} }, "bell" counts as unsafe.
 * A missing id or a missing record gives false.
 */
function isUnsafe({ unsafeExtensions }: AllExtensions, id: string | null | undefined): boolean {
    return !!id && !!unsafeExtensions?.[id]
}

/** Updates all extensions except those that use unsafe flags, which the user has to update individually. */
function UpdateAllButton({ all }: { all: AllExtensions }) {
    const { mutate: install, isPending } = useInstallExternalExtension()
    const updates = all.hasUpdate ?? []
    // Hides the button if it would have nothing to install. As every() is true for an empty array,
    // this covers having no updates as well. With updates for "tide" and an unsafe "bell" the
    // button stays; with "bell" alone it disappears.
    if (updates.every(({ extensionID }) => isUnsafe(all, extensionID))) return null

    // The installs are started one after another without waiting for their results, so a failing
    // one doesn't keep the later ones from starting. Each unsafe extension gets its own warning,
    // because the user has to deal with it by hand.
    function updateAll(): void {
        toast.info("Installing updates...")
        for (const { extensionID, manifestURI } of updates) {
            if (isUnsafe(all, extensionID)) {
                toast.warning(`Skipped "${extensionID}" because it uses unsafe flags. Update it manually.`)
            } else install({ manifestUri: manifestURI ?? "" })
        }
    }

    return (
        <Button
            intent="success-subtle"
            leftIcon={<CloudDownload />}
            loading={isPending}
            // In narrow windows, this button must not take the place of "Check for updates".
            className="max-md:order-last motion-safe:animate-pulse"
            onClick={updateAll}
        >
            Update all
        </Button>
    )
}

/**
 * The two entries work differently: the playground is a route of its own, while the marketplace is
 * a tab of the extensions page, selected through the shared atom without navigating.
 */
function MoreMenu() {
    const { push } = useRouter()
    const setTab = useSetAtom(extensionsPageTabAtom)
    return (
        <DropdownMenu trigger={<IconButton intent="gray-basic" icon={<EllipsisVertical />} aria-label="More" />}>
            <DropdownMenuItem onClick={() => push("/extensions/playground")}>
                <Code aria-hidden="true" />
                Playground
            </DropdownMenuItem>
            <DropdownMenuItem onClick={() => setTab("marketplace")}>
                <Store aria-hidden="true" />
                Marketplace
            </DropdownMenuItem>
        </DropdownMenu>
    )
}

interface SectionsProps {
    all: AllExtensions
    search: string
    onEditCode: (extension: Extension) => void
}

function Sections({ all, search, onEditCode }: SectionsProps) {
    // Search text and extension texts both go through toComparable, so they have to be compared in
    // that form. Text made up of spaces becomes empty after trimming and therefore matches
    // everything.
    const wanted = toComparable(search.trim())
    // An invalid entry may come without its extension. It is then listed while there is no search,
    // but it has no text that a search could find.
    const matches = (extension: Extension | null | undefined) =>
        !wanted ||
        [extension?.name, extension?.description, extension?.id].some((text) => toComparable(text).includes(wanted))

    // Sorted by id and not by name, because the name is missing when the entry has no extension.
    // The ids "rain", "clock" and "vane" become "clock", "rain", "vane".
    const invalid = (all.invalidExtensions ?? [])
        .filter(({ extension }) => matches(extension))
        .toSorted((a, b) => (a.id ?? "").localeCompare(b.id ?? ""))
    // The two conditions are exact opposites, so an invalid entry lands in one of the two sections
    // and never in both. Both keep the order by id.
    const needsPermission = invalid.filter(({ code }) => code === "plugin_permissions_not_granted")
    const broken = invalid.filter(({ code }) => code !== "plugin_permissions_not_granted")
    const disabled = sortExtensions(all.disabledExtensions ?? []).filter(matches)
    const enabled = sortExtensions(all.extensions ?? []).filter(matches)
    // Used for enabled and disabled extensions alike. Undefined means that there is no update, and
    // the card then shows its plain version.
    const findUpdate = (id: string | null | undefined): ExtensionUpdate | undefined =>
        all.hasUpdate?.find(({ extensionID }) => extensionID === id)

    // Limited to searches, since the message speaks of one. The check on invalid covers both of
    // its sections, as they are split from it.
    if (search && [invalid, disabled, enabled].every(({ length }) => length === 0)) {
        return <NoExtensions>No extensions found matching your search.</NoExtensions>
    }
    // An enabled extension appears in the section whose type equals its own, so a new type needs
    // an entry in EXTENSION_SECTIONS to become visible. Disabled extensions share one section
    // whatever their type, and their cards get neither canReload nor a preference error.
    return (
        <>
            <ExtensionSection title="Permissions required">
                {needsPermission.map((each) => (
                    <PluginPermissionCard
                        key={each.id}
                        invalid={each}
                        isInstalled
                        isUnsafe={isUnsafe(all, each.extension?.id)}
                    />
                ))}
            </ExtensionSection>
            <ExtensionSection title="Invalid extensions">
                {broken.map((each) => (
                    <InvalidExtensionCard key={each.id} invalid={each} isInstalled onEditCode={onEditCode} />
                ))}
            </ExtensionSection>
            <ExtensionSection title="Disabled">
                {disabled.map((extension) => (
                    <InstalledExtensionCard
                        key={extension.id}
                        extension={extension}
                        isInstalled
                        isDisabled
                        update={findUpdate(extension.id)}
                        onEditCode={onEditCode}
                    />
                ))}
            </ExtensionSection>
            {EXTENSION_SECTIONS.map(({ type, title }) => (
                <ExtensionSection
                    key={type}
                    title={title}
                    addon={
                        type === "custom-source" && (
                            <AppLink
                                href="/custom-sources"
                                className="rounded-sm text-muted text-sm underline-offset-4 focus-ring hover:underline"
                            >
                                Browse all sources
                            </AppLink>
                        )
                    }
                >
                    {enabled
                        .filter((extension) => extension.type === type)
                        .map((extension) => (
                            <InstalledExtensionCard
                                key={extension.id}
                                extension={extension}
                                isInstalled
                                canReload
                                update={findUpdate(extension.id)}
                                preferenceError={all.invalidUserConfigExtensions?.find(({ id }) => id === extension.id)}
                                onEditCode={onEditCode}
                            />
                        ))}
                </ExtensionSection>
            ))}
        </>
    )
}
