/*
 * Lays out the details of one extension: icon, name and version at the top, then description,
 * badges, manifest address, documentation button and notes. Everything is derived from the
 * extension passed in, and no state is kept here. Optional parts disappear when their value is
 * empty, and whether the extension is built in decides which facts about its origin are shown.
 */
import { BookOpen, Globe } from "lucide-react"
import { openTab } from "@/core/browser/open-tab"
import { toWebAddress } from "@/core/browser/web-address"
import type { Extension } from "@/core/records/extension"
import { Badge } from "@/ui/feedback/badge"
import { BUTTON_STYLES, Button } from "@/ui/feedback/button"
import { getCodeLanguageName, getContentLanguage, isBuiltIn } from "../extension-details"
import { ExtensionIcon } from "../extension-icon"

export function ExtensionDetailsBlock({ extension }: { extension: Extension }) {
    const { id, name, version, description, author, manifestURI, notes } = extension
    // The link and the documentation button are rendered from the results of toWebAddress, not
    // from the raw values in the extension's data. An empty result leaves the element out
    // altogether.
    const website = toWebAddress(extension.website)
    const readme = toWebAddress(extension.readme)
    // Decides between the "Built-in" badge and the author badge, and also hides the manifest
    // address. That second check is needed because a built-in extension can have a manifestURI
    // too: the one in the list's tests has "builtin" there, which is no address to copy.
    const isBuiltInExtension = isBuiltIn(extension)
    return (
        <div className="select-text space-y-4 text-sm">
            <div className="flex items-center gap-3">
                <ExtensionIcon extension={extension} />
                <p className="wrap-anywhere flex min-w-0 flex-1 flex-wrap items-center gap-2 font-semibold text-lg">
                    {name}
                    {version && <Badge>{version}</Badge>}
                </p>
                {website && (
                    <a
                        href={website}
                        target="_blank"
                        rel="noopener noreferrer"
                        className={BUTTON_STYLES.root({ intent: "gray-subtle", size: "sm", className: "gap-2" })}
                    >
                        <Globe aria-hidden="true" className="size-4" />
                        Website
                    </a>
                )}
            </div>
            <p className="text-muted-highlight">{description}</p>
            <div className="wrap-anywhere flex flex-wrap gap-2 *:h-auto *:min-h-6 *:whitespace-normal">
                {isBuiltInExtension && <Badge>Built-in</Badge>}
                <Badge>ID: {id}</Badge>
                {!isBuiltInExtension && <Badge>Author: {author}</Badge>}
                <Badge>Language: {getContentLanguage(extension)}</Badge>
                <Badge>{getCodeLanguageName(extension)}</Badge>
            </div>
            {manifestURI && !isBuiltInExtension && (
                <p className="wrap-anywhere">
                    <span className="text-muted">Manifest URL: </span>
                    <span className="select-all">{manifestURI}</span>
                </p>
            )}
            {readme && (
                <Button intent="gray-subtle" size="sm" leftIcon={<BookOpen />} onClick={() => openTab(readme)}>
                    Documentation
                </Button>
            )}
            {notes && (
                <div className="space-y-1">
                    <p className="font-semibold">Notes:</p>
                    <p className="whitespace-pre-wrap text-muted-highlight [tab-size:0.75rem]">{notes}</p>
                </div>
            )}
        </div>
    )
}
