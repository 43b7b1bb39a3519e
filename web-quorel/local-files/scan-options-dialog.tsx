import { useAtom } from "jotai"
import { FolderSearch } from "lucide-react"
import { type ReactNode, useState } from "react"
import { useAnilistAnimeMediaList } from "@/core/state/anilist-anime-collection"
import { useIsSimulatedUser, useServerStatus } from "@/core/state/server-status"
import { useThemeSettings } from "@/core/state/theme-settings"
import { Button } from "@/ui/feedback/button"
import { RadioGroup } from "@/ui/fields/radio-group"
import { Switch } from "@/ui/fields/switch"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { Separator } from "@/ui/layout/separator"
import { Modal } from "@/ui/overlays/modal"
import { libraryScannerModalOpenAtom } from "./library-scanner-modal-state"
import { INITIAL_SCAN_OPTIONS, type ScanLocalFilesRequest } from "./use-scan-local-files"

export interface ScanOptionsDialogProps {
    isScanning: boolean
    onScan: (options: ScanLocalFilesRequest) => void
}

/** Stays mounted when it closes, so that the selected options are kept. */
export function ScanOptionsDialog({ isScanning, onScan }: ScanOptionsDialogProps) {
    const [isOpen, setOpen] = useAtom(libraryScannerModalOpenAtom)
    const hasLibrary = !!useServerStatus()?.settings?.library?.libraryPath
    const isSimulatedUser = useIsSimulatedUser()
    const { enableBlurringEffects } = useThemeSettings()

    const mediaList = useAnilistAnimeMediaList()
    const hasCollection = !!mediaList?.length
    const [isCollectionOnly, setCollectionOnly] = useResettingState(mediaList, hasCollection)
    const [skipLockedFiles, setSkipLockedFiles] = useState(INITIAL_SCAN_OPTIONS.skipLockedFiles)
    const [skipIgnoredFiles, setSkipIgnoredFiles] = useState(INITIAL_SCAN_OPTIONS.skipIgnoredFiles)
    const [usesDatabase, setUsesDatabase] = useState(INITIAL_SCAN_OPTIONS.enhanceWithOfflineDatabase)

    return (
        <Modal
            open={isOpen}
            onOpenChange={setOpen}
            title="Library Scanner"
            headerClass="sm:px-8"
            titleClass="text-center"
            overlayClass={enableBlurringEffects ? "bg-gray-950/70 backdrop-blur-sm" : undefined}
            data-scanner-modal
        >
            {isSimulatedUser && (
                <p className="rounded-xl border border-dashed px-4 py-3 text-muted-highlight text-sm">
                    Using this feature without an AniList account is not recommended if you have a large library, as it
                    may lead to rate limits and slower scanning. Please consider using an account for a better
                    experience.
                </p>
            )}
            <div data-scanner-modal-content className="space-y-5">
                <OptionGroup title="Local files">
                    <Switch label="Skip locked files" value={skipLockedFiles} onValueChange={setSkipLockedFiles} />
                    <Switch label="Skip ignored files" value={skipIgnoredFiles} onValueChange={setSkipIgnoredFiles} />
                </OptionGroup>
                <Separator />
                <OptionGroup title="Matching data">
                    <Switch
                        label="My AniList Collection only"
                        moreHelp="This is faster but generally less accurate if your collection does not contain all anime in the library."
                        help={isCollectionOnly && "Matches local files against your AniList collection."}
                        disabled={!hasCollection}
                        value={isCollectionOnly}
                        onValueChange={setCollectionOnly}
                    />
                    {!isCollectionOnly && <MatchingMethod usesDatabase={usesDatabase} onChange={setUsesDatabase} />}
                </OptionGroup>
            </div>
            <Button
                className="w-full"
                leftIcon={<FolderSearch />}
                loading={isScanning}
                disabled={!hasLibrary}
                onClick={() =>
                    onScan({
                        enhanced: !isCollectionOnly,
                        skipLockedFiles,
                        skipIgnoredFiles,
                        enhanceWithOfflineDatabase: usesDatabase,
                    })
                }
            >
                Scan
            </Button>
        </Modal>
    )
}

function OptionGroup({ title, children }: { title: string; children: ReactNode }) {
    return (
        <section className="space-y-4">
            <h3 className="font-semibold text-[0.9375rem]">{title}</h3>
            {children}
        </section>
    )
}

const MATCHING_METHODS = [
    { value: "database", label: "Use Anime Offline Database" },
    { value: "anilist", label: "Use AniList API" },
]

function MatchingMethod({
    usesDatabase,
    onChange,
}: {
    usesDatabase: boolean
    onChange: (usesDatabase: boolean) => void
}) {
    return (
        <RadioGroup
            label="Enhanced matching method"
            size="lg"
            stackClass="space-y-2"
            options={MATCHING_METHODS}
            value={usesDatabase ? "database" : "anilist"}
            onValueChange={(method) => onChange(method === "database")}
            help={
                usesDatabase ? (
                    "Matches local files against the entire AniList catalog. Scanning will be slower."
                ) : (
                    <>
                        <span className="text-caution">Slower for large libraries</span>. Tovarin will send an API
                        request for each anime title found in the library, which may lead to rate limits and slower
                        scanning.
                    </>
                )
            }
        />
    )
}
