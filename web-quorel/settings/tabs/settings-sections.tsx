import type { ReactNode } from "react"
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from "@/ui/layout/accordion"
import { CollapsibleFormSection, FormPartTitle } from "../frame/collapsible-form-section"

export interface SettingsSection {
    value: string
    title: string
    content: ReactNode
    /** Attributes of the title's element, by which a guided tour can find the section. */
    marker?: { [attribute: `data-${string}`]: string }
}

interface SettingsSectionsProps {
    /** The section that is open at first. */
    initial?: string
    sections: SettingsSection[]
}

/** Collapsible sections of a settings form. At most one section is open. */
export function SettingsSections({ initial, sections }: SettingsSectionsProps) {
    return (
        <Accordion
            type="single"
            collapsible
            defaultValue={initial}
            className="overflow-hidden rounded-xl border bg-paper"
            itemClass="border-b last:border-b-0"
            triggerClass="px-5 py-4 text-[0.9375rem]"
            contentClass="space-y-4 px-5 pb-5"
        >
            {sections.map(({ value, title, content, marker }) => (
                <AccordionItem key={value} value={value}>
                    <AccordionTrigger {...marker}>
                        <FormPartTitle part={value}>{title}</FormPartTitle>
                    </AccordionTrigger>
                    <AccordionContent>
                        <CollapsibleFormSection part={value}>{content}</CollapsibleFormSection>
                    </AccordionContent>
                </AccordionItem>
            ))}
        </Accordion>
    )
}
