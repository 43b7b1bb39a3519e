import { useAtomValue } from "jotai"
import { ArrowRightLeft, RefreshCw, Search } from "lucide-react"
import { useEffect, useMemo, useState } from "react"
import { useGetMarketplaceExtensions } from "@/core/api/extension-management"
import { useGetAllExtensions } from "@/core/api/extensions"
import { toast } from "@/core/browser/toast"
import { useSearchParams } from "@/core/navigation/router"
import type { AllExtensions, Extension, ExtensionType } from "@/core/records/extension"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { joinRequests } from "@/ui/feedback/join-requests"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { Select } from "@/ui/fields/select"
import { TextInput } from "@/ui/fields/text-input"
import { PageHeader } from "@/ui/layout/page-header"
import { StaticTabs } from "@/ui/navigation/static-tabs"
import { InfoHintPopover } from "@/ui/overlays/info-hint-popover"
import { ExtensionSection, NoExtensions } from "../page/extension-section"
import { EXTENSION_SECTIONS } from "../page/extension-sections"
import { MarketplaceExtensionCard } from "./marketplace-extension-card"
import { filterMarketplace, listLanguageOptions } from "./marketplace-filters"
import { marketplaceUrlAtom } from "./marketplace-url"
import { MarketplaceUrlDialog } from "./marketplace-url-dialog"

const TYPE_TABS = [
    { type: "all", name: "All Types" },
    { type: "plugin", name: "Plugins" },
    { type: "anime-torrent-provider", name: "Anime Torrents" },
    { type: "manga-provider", name: "Manga" },
    { type: "onlinestream-provider", name: "Online Streaming" },
    { type: "custom-source", name: "Custom Sources" },
]

const CONTENT_PROVIDERS: ExtensionType[] = ["onlinestream-provider", "anime-torrent-provider", "manga-provider"]

const REFRESHED_SHOWN = 1000

export function MarketplaceExtensions() {
    const url = useAtomValue(marketplaceUrlAtom)
    const request = useGetMarketplaceExtensions(url)
    const { data } = request
    const installedRequest = useGetAllExtensions(false)
    const wantedType = useSearchParams().get("type")
    const [type, setType] = useState("all")
    const [language, setLanguage] = useState("all")
    const [search, setSearch] = useState("")
    /** The URL with which the repository dialog opens. Undefined while the dialog is closed. */
    const [editedUrl, setEditedUrl] = useState<string>()

    useEffect(() => {
        if (wantedType) setType(wantedType)
    }, [wantedType])

    const extensions = useMemo(() => data ?? [], [data])
    const shown = useMemo(
        () => filterMarketplace(extensions, { type, language, search }),
        [extensions, type, language, search],
    )
    const languages = useMemo(() => listLanguageOptions(extensions), [extensions])
    const lacksProviders =
        !url && !!data && CONTENT_PROVIDERS.some((provider) => !extensions.some((each) => each.type === provider))

    async function refresh(): Promise<void> {
        const { isError } = await request.refetch()
        if (!isError) toast.success("Refreshed", { duration: REFRESHED_SHOWN })
    }

    return (
        <div className="space-y-stack">
            {editedUrl !== undefined && (
                <MarketplaceUrlDialog initialUrl={editedUrl} onClose={() => setEditedUrl(undefined)} />
            )}
            <PageHeader
                title="Marketplace"
                description={
                    <>
                        Browse and install extensions from the repository.
                        <br />
                        <span className="wrap-anywhere">Source: {url || "Official repository"}</span>
                    </>
                }
            >
                <Button intent="gray-subtle" leftIcon={<RefreshCw />} onClick={refresh}>
                    Refresh
                </Button>
                <Button intent="gray-subtle" leftIcon={<ArrowRightLeft />} onClick={() => setEditedUrl(url)}>
                    Change repository
                </Button>
            </PageHeader>
            {lacksProviders && (
                <Alert intent="warning" title="No content providers available">
                    <p>
                        The Tovarin default marketplace no longer indexes content providers. Find a new repository URL
                        online and add it.
                    </p>
                    <Button intent="warning-subtle" size="sm" className="mt-3" onClick={() => setEditedUrl("")}>
                        Add new repository
                    </Button>
                </Alert>
            )}
            <StaticTabs
                aria-label="Type"
                items={TYPE_TABS.map((tab) => ({
                    name: tab.name,
                    isCurrent: tab.type === type,
                    onClick: () => setType(tab.type),
                }))}
            />
            <div className="flex flex-col gap-2 sm:flex-row">
                <Select
                    aria-label="Language"
                    options={languages}
                    value={language}
                    onValueChange={setLanguage}
                    fieldClass="sm:max-w-60"
                />
                <TextInput
                    aria-label="Search extensions..."
                    placeholder="Search extensions..."
                    leftIcon={<Search />}
                    value={search}
                    onValueChange={setSearch}
                />
            </div>
            <RequestContent
                request={joinRequests([request, installedRequest], data && installedRequest.data)}
                placeholder={<LoadingSpinner />}
                explanation={data ? "Could not get extensions." : "Could not get marketplace extensions."}
            >
                {(installed) =>
                    shown.length === 0 ? (
                        <NoExtensions>No extensions found matching your criteria.</NoExtensions>
                    ) : (
                        <Sections extensions={shown} installed={installed} />
                    )
                }
            </RequestContent>
        </div>
    )
}

const SECTION_ORDER: ExtensionType[] = [
    "plugin",
    "anime-torrent-provider",
    "manga-provider",
    "onlinestream-provider",
    "custom-source",
]

interface SectionsProps {
    extensions: Extension[]
    installed: AllExtensions | null
}

function Sections({ extensions, installed }: SectionsProps) {
    const installedIds = new Set(
        [installed?.extensions, installed?.disabledExtensions, installed?.invalidExtensions].flatMap((list) =>
            list?.map(({ id }) => id),
        ),
    )
    return SECTION_ORDER.map((type) => (
        <ExtensionSection
            key={type}
            title={EXTENSION_SECTIONS.find((section) => section.type === type)?.title ?? ""}
            addon={type === "custom-source" && <CustomSourcesNote />}
        >
            {extensions
                .filter((extension) => extension.type === type)
                .map((extension) => (
                    <MarketplaceExtensionCard
                        key={extension.id}
                        extension={extension}
                        isInstalled={installedIds.has(extension.id)}
                    />
                ))}
        </ExtensionSection>
    ))
}

function CustomSourcesNote() {
    return (
        <>
            <InfoHintPopover content="Custom sources do not provide any streaming features. Torrent and online streaming providers are needed for this." />
            <p className="w-full text-muted text-sm">
                Custom sources let you browse media beyond what AniList provides.
            </p>
        </>
    )
}
