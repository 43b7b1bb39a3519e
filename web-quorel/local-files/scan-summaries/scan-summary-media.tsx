/*
 * Draws the header of one anime in the scan: cover, linked title, a few facts about its files and
 * the button that lists them. The files themselves are separate rows below, so this component only
 * receives `isOpen` and reports clicks through `onToggle`. Its facts are derived from the group
 * it's given, which a search has already narrowed to the matching files.
 */
import { ChevronDown, CircleCheck, CircleX, FileVideo, type LucideIcon, TriangleAlert } from "lucide-react"
import type { ReactNode } from "react"
import { getEntryAddress } from "@/core/navigation/entry-address"
import type { ScanSummaryGroup } from "@/core/records/scan-summary"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { FadeInImage } from "@/ui/media/fade-in-image"
import { languageOf, withApostrophes } from "@/ui/media/media-text"
import { AppLink } from "@/ui/navigation/app-link"
import { OpenInExplorerButton } from "./scan-summary-file"
import { hasLevel } from "./scan-summary-rows"

/**
 * The list controls the expansion, so a header that scrolls out of view and is unmounted loses
 * nothing.
 */
export interface ScanSummaryMediaProps {
    group: ScanSummaryGroup
    /** Whether the group's files are listed below. */
    isOpen: boolean
    /** Undefined during a search, which keeps the group expanded. */
    onToggle?: () => void
}

/**
 * While `onToggle` is undefined, the button is marked with `aria-disabled` instead of `disabled`.
 * It stays focusable and still tells assistive technology that the group is expanded, but a click
 * does nothing.
 */
export function ScanSummaryMedia({ group, isOpen, onToggle }: ScanSummaryMediaProps) {
    const { mediaId, mediaTitle, mediaImage, mediaIsInCollection } = group
    // During a search these are the matching files only. If one of two files matches, the header
    // says "1 file scanned", and an error in the other file doesn't show "Errors found". Files
    // without logs are counted, although they get no row, because `hasLevel` accepts missing logs.
    const files = group.files ?? []
    return (
        <div className="flex gap-4">
            <div className="picture-edge relative size-20 shrink-0 overflow-hidden rounded-xl">
                <FadeInImage src={mediaImage ?? undefined} alt="" fill className="object-cover" />
            </div>
            <div className="min-w-0 grow space-y-1 text-muted-highlight text-sm">
                <AppLink
                    href={getEntryAddress("anime", mediaId)}
                    lang={languageOf(mediaTitle)}
                    className="line-clamp-2 w-fit rounded-xs font-semibold text-[0.9375rem] text-foreground underline-offset-4 focus-ring hover:underline"
                >
                    {withApostrophes(mediaTitle)}
                </AppLink>
                <Fact
                    Icon={mediaIsInCollection ? CircleCheck : CircleX}
                    iconClass={mediaIsInCollection ? "text-green-400" : "text-red-400"}
                >
                    Anime {mediaIsInCollection ? "is present" : "is not present"} in your AniList collection
                </Fact>
                <Fact Icon={FileVideo} iconClass="text-muted">
                    {files.length} file{files.length > 1 && "s"} scanned
                </Fact>
                {files.some(({ logs }) => hasLevel(logs, "error")) && (
                    <Fact Icon={CircleX} iconClass="text-red-400" className="text-red-300">
                        Errors found
                    </Fact>
                )}
                {files.some(({ logs }) => hasLevel(logs, "warning")) && (
                    <Fact Icon={TriangleAlert} iconClass="text-orange-400" className="text-orange-300">
                        Warnings found
                    </Fact>
                )}
                <div className="flex flex-wrap items-center gap-x-5 gap-y-1 pt-1">
                    <Button
                        intent="gray-link"
                        size="xs"
                        className="px-0"
                        aria-expanded={isOpen}
                        aria-disabled={!onToggle}
                        rightIcon={<ChevronDown className={cn("transition-transform", isOpen && "rotate-180")} />}
                        onClick={onToggle}
                    >
                        View scanner logs
                    </Button>
                    <OpenInExplorerButton path={files[0]?.localFile?.path ?? ""} />
                </div>
            </div>
        </div>
    )
}

/**
 * `iconClass` colours the icon alone and `className` the whole line, so a warning's icon can have
 * a stronger shade than its text.
 */
interface FactProps {
    Icon: LucideIcon
    iconClass: string
    className?: string
    children: ReactNode
}

/**
 * The icon is hidden from assistive technology because the text already says the same. `Icon`
 * needs its capital letter, or JSX would treat it as an HTML tag.
 */
function Fact({ Icon, iconClass, className, children }: FactProps) {
    return (
        <p className={cn("flex gap-1.5", className)}>
            <Icon aria-hidden="true" className={cn("mt-0.5 size-4 shrink-0", iconClass)} />
            <span>{children}</span>
        </p>
    )
}
