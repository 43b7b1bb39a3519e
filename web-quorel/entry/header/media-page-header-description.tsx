/*
 * Strips the markup from the summary once and uses the resulting text for the shortened button,
 * its language and the popover. The button clamps the text with CSS, so it contains the full text
 * in both places.
 */
import { useThemeSettings } from "@/core/state/theme-settings"
import { languageOf, withoutMarkup } from "@/ui/media/media-text"
import { Popover } from "@/ui/overlays/popover"

/** The first lines of the summary. A click shows the full text. */
export function MediaPageHeaderDescription({ description }: { description?: string | null }) {
    // A small banner leaves two lines for the text, other sizes three.
    const isSmall = useThemeSettings().mediaPageBannerSize === "small"
    // The button is rendered even if this is empty. It then has no content to be named by, so it
    // gets the label "Description". With a text, a label would replace that text for screen
    // readers.
    const text = withoutMarkup(description)
    return (
        <Popover
            data-media-page-header-details-description-popover
            aria-label="Description"
            className="z-float w-80 whitespace-pre-line text-sm leading-relaxed lg:w-160"
            trigger={
                <button
                    type="button"
                    data-media-page-header-details-description-trigger
                    aria-label={text ? undefined : "Description"}
                    lang={languageOf(text)}
                    className="mx-auto block max-w-[70ch] cursor-pointer rounded-md text-[0.9375rem] text-gray-100 leading-[1.6] transition-colors focus-ring hover:text-foreground lg:mx-0 lg:text-left"
                >
                    {/* Safari doesn't clamp the lines of a button. */}
                    <span className={isSmall ? "line-clamp-2" : "line-clamp-3"}>{text}</span>
                </button>
            }
        >
            {text}
        </Popover>
    )
}
