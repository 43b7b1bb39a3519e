/*
 * Puts the sections of the showcase on one page, with three switches above them and a list of
 * links beside them. The page holds the switches' state and passes it to ButtonsSection alone, so
 * the buttons of other sections don't react. SectionList builds its links from SECTION_NAMES,
 * whose keys must match the ids given to the sections below.
 */
import { useState } from "react"
import { Switch } from "@/ui/fields/switch"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { ButtonsSection } from "@/ui/showcase/buttons-section"
import { FeedbackSection } from "@/ui/showcase/feedback-section"
import { FormsSection } from "@/ui/showcase/forms-section"
import { LayoutSection } from "@/ui/showcase/layout-section"
import { OverlaysSection } from "@/ui/showcase/overlays-section"
import { SECTION_NAMES, ShowcaseCaption, ShowcaseSection } from "@/ui/showcase/showcase-section"

/** Shows components of the UI kit, so that developers can compare their variants, sizes and states. */
export function KitShowcasePage() {
    // Kept here rather than in ButtonsSection, because the switches that set these values are
    // outside that section.
    const [loading, setLoading] = useState(false)
    const [disabled, setDisabled] = useState(false)
    const [rounded, setRounded] = useState(false)

    // The order of the sections is written out here, while the links follow the key order of
    // SECTION_NAMES, so change both when you move a section. On large screens the list takes one
    // of four columns and the sections take three. Without min-w-0, wide content could stretch its
    // grid column beyond the page.
    return (
        <PageWrapper className="space-y-8 px-gutter py-5">
            <h1 className="sr-only">Components</h1>
            <div className="grid place-items-center rounded-xl border bg-[size:24px_24px] bg-[linear-gradient(to_right,var(--subtle)_1px,transparent_1px),linear-gradient(to_bottom,var(--subtle)_1px,transparent_1px)] p-6">
                <div className="flex flex-wrap items-center gap-x-6 gap-y-2 rounded-lg border bg-paper px-4 py-2">
                    <Switch size="sm" label="Loading" value={loading} onValueChange={setLoading} />
                    <Switch size="sm" label="Disable Buttons" value={disabled} onValueChange={setDisabled} />
                    <Switch size="sm" label="Rounded" value={rounded} onValueChange={setRounded} />
                </div>
            </div>
            <div className="grid gap-8 lg:grid-cols-4">
                <SectionList />
                <div className="min-w-0 space-y-section lg:col-span-3">
                    <ShowcaseSection id="buttons">
                        <ButtonsSection loading={loading} disabled={disabled} rounded={rounded} />
                    </ShowcaseSection>
                    <ShowcaseSection id="forms">
                        <FormsSection />
                    </ShowcaseSection>
                    <ShowcaseSection id="dialogs">
                        <OverlaysSection />
                    </ShowcaseSection>
                    <ShowcaseSection id="feedback">
                        <FeedbackSection />
                    </ShowcaseSection>
                    <ShowcaseSection id="layout">
                        <LayoutSection />
                    </ShowcaseSection>
                </div>
            </div>
        </PageWrapper>
    )
}

function SectionList() {
    // The caption's id gives the navigation its accessible name, so it must equal aria-labelledby.
    // On large screens the list stays in view while the sections scroll. This needs self-start: a
    // grid item is stretched to the height of its row by default, which would leave a sticky
    // element no room to move. On smaller screens the links form a row that scrolls sideways.
    return (
        <nav aria-labelledby="section-list-label" className="min-w-0 space-y-2 lg:sticky lg:top-20 lg:self-start">
            <ShowcaseCaption id="section-list-label">Sections</ShowcaseCaption>
            <ul className="-mx-3.5 flex gap-1 overflow-x-auto p-0.5 [scrollbar-width:none] lg:flex-col">
                {Object.entries(SECTION_NAMES).map(([id, name]) => (
                    <li key={id} className="shrink-0">
                        <a
                            href={`#${id}`}
                            className="block rounded-lg px-3 py-1.5 font-medium text-muted-highlight text-sm transition-colors focus-ring hover:bg-subtle hover:text-foreground"
                        >
                            {name}
                        </a>
                    </li>
                ))}
            </ul>
        </nav>
    )
}
