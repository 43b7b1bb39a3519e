import type { ReactNode } from "react"
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from "@/ui/layout/accordion"
import { FormPart, FormPartTitle } from "../frame/form-part"

export interface SettingsSection {
    value: string
    title: string
    content: ReactNode
    /** Attributes by which its title is found. */
    marker?: { [attribute: `data-${string}`]: string }
}

interface SettingsSectionsProps {
    /** Open at first. */
    initial?: string
    sections: SettingsSection[]
}

/** For what only some users need: each section is opened by its title, one at a time. */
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
                        <FormPart part={value}>{content}</FormPart>
                    </AccordionContent>
                </AccordionItem>
            ))}
        </Accordion>
    )
}
