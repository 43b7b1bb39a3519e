import { useAtom } from "jotai"
import { CloudDownload, Puzzle, TriangleAlert } from "lucide-react"
import { useInvalidExtensionCount } from "@/core/api/extensions"
import { useTabOfAddress } from "@/core/navigation/history-entry"
import { useSearchParams } from "@/core/navigation/router"
import { ContentSwap } from "@/ui/layout/content-swap"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { StaticTabs } from "@/ui/navigation/static-tabs"
import { InstalledExtensionList } from "../installed/installed-extension-list"
import { MarketplaceExtensions } from "../marketplace/marketplace-extensions"
import { extensionsPageTabAtom } from "./extensions-page-tab"

export function ExtensionsPage() {
    const wantedTab = useSearchParams().get("tab")
    const [tab, setTab] = useAtom(extensionsPageTabAtom)
    const invalidCount = useInvalidExtensionCount()

    const isSettled = useTabOfAddress(wantedTab, [tab, setTab])
    if (!isSettled) return null

    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper className="space-y-stack px-gutter pt-4 pb-16">
                <StaticTabs
                    aria-label="Extensions"
                    className="justify-center"
                    items={[
                        {
                            name: "Installed",
                            iconType: Puzzle,
                            isCurrent: tab === "installed",
                            onClick: () => setTab("installed"),
                            addon: invalidCount > 0 && (
                                <TriangleAlert
                                    aria-label="Some extensions need your attention"
                                    className="ml-2 size-4 text-orange-400 motion-safe:animate-bounce"
                                />
                            ),
                        },
                        {
                            name: "Marketplace",
                            iconType: CloudDownload,
                            isCurrent: tab === "marketplace",
                            onClick: () => setTab("marketplace"),
                        },
                    ]}
                />
                <ContentSwap current={tab}>
                    {(shown) => (
                        <PageWrapper>
                            {shown === "installed" && <InstalledExtensionList />}
                            {shown === "marketplace" && <MarketplaceExtensions />}
                        </PageWrapper>
                    )}
                </ContentSwap>
            </PageWrapper>
        </>
    )
}
