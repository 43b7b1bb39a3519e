/*
 * Shows one installed extension as a card whose frame, badges and buttons reflect its state:
 * updatable, disabled, built in or lacking valid preferences. The card keeps no state of its own.
 * The extension, its update and its preference error come from the list that renders it, and the
 * same props go on to the column of controls. Dialogs for settings, preferences and code
 * comparison are opened by triggers in the card, while editing code is handed back to the list
 * through a callback.
 */
import { BookOpen, Info, LibraryBig, SlidersHorizontal } from "lucide-react"
import { openTab } from "@/core/browser/open-tab"
import { toWebAddress } from "@/core/browser/web-address"
import type { Extension, ExtensionUpdate, InvalidExtension } from "@/core/records/extension"
import { BADGE_STYLES, Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { AppLink } from "@/ui/navigation/app-link"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { ExtensionCodeModal } from "../code/extension-code-modal"
import { ExtensionUserConfigModal } from "../code/extension-user-config-modal"
import { getSingleContentLanguage, isBuiltIn } from "../extension-details"
import { ExtensionCardFrame, ExtensionDescription } from "./extension-card-frame"
import { ExtensionCodeButton } from "./extension-code-button"
import { InstalledExtensionSettings } from "./installed-extension-settings"

interface InstalledExtensionCardProps {
    extension: Extension
    isInstalled: boolean
    /**
     * Without it, the version is a plain badge and the Info button is gray. With it, the version
     * becomes a button that compares the installed code with the update's.
     */
    update?: ExtensionUpdate
    /** Set if the extension's preferences are missing or invalid. */
    preferenceError?: InvalidExtension
    /**
     * Passed on unchanged to the settings dialog. The list sets it for enabled extensions and
     * leaves it out for disabled ones.
     */
    canReload?: boolean
    isDisabled?: boolean
    /**
     * Called with the extension when the user presses the code button. The editor belongs to the
     * caller, so that it can outlive this card.
     */
    onEditCode: (extension: Extension) => void
}

export function InstalledExtensionCard(props: InstalledExtensionCardProps) {
    // The default for isDisabled holds in this function alone. CardControls gets the props as they
    // came, so there the value may still be undefined.
    const { extension, update, preferenceError, isDisabled = false } = props
    const { name, version, description, author } = extension
    const isBuiltInExtension = isBuiltIn(extension)
    // May be empty, in which case the card has no language badge. The details dialog, by contrast,
    // shows a language badge for each extension.
    const language = getSingleContentLanguage(extension)
    // The version badge has three outcomes. No version gives no badge, even if there is an update;
    // a version alone gives a plain badge; a version with an update, such as 1.0 and 2.0, gives a
    // button reading "1.0 → 2.0".
    return (
        <ExtensionCardFrame
            extension={extension}
            title={extension.type === "custom-source" ? <CustomSourceLink extension={extension} /> : name}
            className={cn(
                update && "border-green-400/40",
                preferenceError && "border-orange-400/50",
                isDisabled && "border-dashed bg-transparent text-muted-highlight",
            )}
            controls={<CardControls {...props} />}
            badges={
                <>
                    {isBuiltInExtension && <Badge size="sm">Built-in</Badge>}
                    {isDisabled && <Badge size="sm">Disabled</Badge>}
                    {version &&
                        (update ? (
                            <ExtensionCodeModal
                                extension={extension}
                                isReadOnly
                                updatedCode={update.payload ?? ""}
                                trigger={
                                    <button
                                        type="button"
                                        className={cn(
                                            BADGE_STYLES.root({ size: "sm", intent: "success" }),
                                            "cursor-pointer focus-ring hover:lift",
                                        )}
                                    >
                                        {version} → {update.version}
                                    </button>
                                }
                            />
                        ) : (
                            <Badge size="sm">{version}</Badge>
                        ))}
                    {!isBuiltInExtension && author && <Badge size="sm">{author}</Badge>}
                    {language && (
                        <Badge size="sm" intent="blue">
                            {language}
                        </Badge>
                    )}
                </>
            }
        >
            <ExtensionDescription>{description}</ExtensionDescription>
        </ExtensionCardFrame>
    )
}

function CustomSourceLink({ extension: { id, name } }: { extension: Extension }) {
    // The id is encoded because it becomes a query value: "pier" stays as it is, but an id such as
    // "a&b" would otherwise end the parameter after "a".
    return (
        <AppLink
            href={`/custom-sources?provider=${encodeURIComponent(id ?? "")}`}
            className="inline-flex max-w-full items-center gap-1.5 rounded-sm focus-ring hover:underline"
        >
            <span className="truncate">{name}</span>
            <LibraryBig aria-hidden="true" className="size-4 shrink-0 text-muted" />
        </AppLink>
    )
}

function CardControls({
    extension,
    isInstalled,
    update,
    preferenceError,
    canReload,
    isDisabled,
    onEditCode,
}: InstalledExtensionCardProps) {
    // Whether the documentation button exists and what it opens both depend on this converted
    // address, not on the raw readme.
    const readme = toWebAddress(extension.readme)
    // The grid fills each column from top to bottom before it starts the next. With all four
    // buttons, Info stands above the code button, and Preferences above Documentation; if one is
    // left out, the later ones move up. An empty userConfig object is enough to show Preferences,
    // since the check is for its presence.
    return (
        <div className="grid grid-flow-col grid-rows-2 content-start gap-1">
            <InstalledExtensionSettings
                extension={extension}
                isInstalled={isInstalled}
                update={update}
                canReload={canReload}
                isDisabled={isDisabled}
                trigger={
                    <NamedIconButton
                        label="Info"
                        intent={update ? "success-subtle" : "gray-basic"}
                        size="sm"
                        icon={<Info />}
                    />
                }
            />
            {!isBuiltIn(extension) && <ExtensionCodeButton onClick={() => onEditCode(extension)} />}
            {extension.userConfig && (
                <ExtensionUserConfigModal
                    extension={extension}
                    error={preferenceError}
                    trigger={
                        <NamedIconButton
                            label="Preferences"
                            intent={preferenceError ? "warning" : "gray-basic"}
                            size="sm"
                            icon={<SlidersHorizontal />}
                            className={preferenceError ? "motion-safe:animate-bounce" : undefined}
                        />
                    }
                />
            )}
            {readme && (
                <NamedIconButton
                    label="Documentation"
                    intent="gray-basic"
                    size="sm"
                    icon={<BookOpen />}
                    onClick={() => openTab(readme)}
                />
            )}
        </div>
    )
}
