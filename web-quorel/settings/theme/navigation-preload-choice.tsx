/*
 * Offers the navigation preload modes as a radio group with a small picture beside each. The
 * choice lives in a Jotai atom instead of the settings form, so picking an option writes it
 * straight away. For a simulated user, the group is read-only and dimmed, and a note below gives
 * the reason.
 */
import { useAtom } from "jotai"
import {
    type NavigationPreloadMode,
    navigationPreloadModeAtom,
    resolveNavigationPreloadMode,
} from "@/core/state/navigation-preload"
import { useIsSimulatedUser } from "@/core/state/server-status"
import { RadioGroup } from "@/ui/fields/radio-group"
import { cn } from "@/ui/foundation/class-names"
import { PRELOAD_SHAPES } from "./option-shapes"
import { Thumbnail } from "./thumbnail"

interface NavigationPreloadOption {
    /**
     * Also the key into PRELOAD_SHAPES; a mode without an entry there gets an empty frame as its
     * picture.
     */
    value: NavigationPreloadMode
    title: string
    description: string
}

/**
 * Runs from no preloading to the most eager mode, in step with the pictures, which highlight 0, 1,
 * 2 and 3 links. These values are typed as modes, which is what makes the cast in onValueChange
 * hold.
 */
const NAVIGATION_PRELOAD_OPTIONS: NavigationPreloadOption[] = [
    { value: "disable", title: "Disabled", description: "No preloading" },
    { value: "default", title: "Intent", description: "Preload on hover" },
    { value: "faster", title: "Faster Intent", description: "Preload more aggressively" },
    { value: "viewport", title: "Viewport", description: "When visible in the viewport" },
]

/** A device setting: it applies immediately, without saving. */
export function NavigationPreloadChoice() {
    // The stored mode is not shown directly: the group displays what resolveNavigationPreloadMode
    // makes of it and the simulated-user flag.
    const [mode, setMode] = useAtom(navigationPreloadModeAtom)
    // Both readonly and the pointer-events class depend on this flag: the first locks the group
    // itself, the second also stops hover and clicks on its surroundings.
    const isSimulatedUser = useIsSimulatedUser()
    return (
        <div className="space-y-2">
            <RadioGroup
                label="Navigation preloading"
                help="Applies to media pages on this client. Preloading can cause you to hit rate limits faster."
                value={resolveNavigationPreloadMode(mode, isSimulatedUser)}
                onValueChange={(chosen) => setMode(chosen as NavigationPreloadMode)}
                readonly={isSimulatedUser}
                fieldClass={cn(
                    "settings-ui-navigation-preloading",
                    isSimulatedUser && "pointer-events-none opacity-50",
                )}
                stackClass="grid gap-2 space-y-0 sm:grid-cols-2"
                itemContainerClass="w-full items-center gap-3 rounded-lg py-1"
                options={NAVIGATION_PRELOAD_OPTIONS.map(({ value, title, description }) => ({
                    value,
                    label: (
                        <span className="flex items-center gap-3">
                            <Thumbnail of="option" shapes={PRELOAD_SHAPES[value] ?? []} />
                            <span className="flex flex-col">
                                <span className="font-medium">{title}</span>
                                <span className="text-muted text-xs">{description}</span>
                            </span>
                        </span>
                    ),
                }))}
            />
            {isSimulatedUser && (
                <p className="text-muted text-sm">
                    Navigation preloading is disabled for use without an AniList account due to rate limits.
                </p>
            )}
        </div>
    )
}
